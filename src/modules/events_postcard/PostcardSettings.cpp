/*
 * Checks what the game hands over: `IsValid` gathers all faults of the settings into one text,
 * while `Validate` throws on the first check that fails.
 */
#include "modules/events_postcard/PostcardSettings.h"

#include <fmt/ranges.h>

#include "platform/config/IConfigController.h"

namespace quillora::postcard {

bool PostcardSettingsScriptable::IsValid(std::string& error) const {
    std::vector<std::string_view> errors;
    if (ClickSoundId.empty()) errors.push_back("ClickSoundId didn't setted up");
    if (PostcardWinDelay < 0) errors.push_back("PostcardWinDelay less than 0");
    // Written on success too: without faults the caller's text becomes empty.
    error = fmt::format("{}", fmt::join(errors, ", "));
    return errors.empty();
}

void PostcardControllerInitializationData::Validate() const {
    if (!Settings) throw std::logic_error("PostcardSettingsScriptable is null");
    // Relies on the null check above, as it dereferences `Settings`.
    if (std::string error; !Settings->IsValid(error)) throw std::logic_error(error);
    if (!ConfigController) throw std::logic_error("IConfigController is null");
}

}  // namespace quillora::postcard
