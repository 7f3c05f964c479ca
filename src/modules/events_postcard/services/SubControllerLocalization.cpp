/*
 * Looks up event texts in the core localisation, first exchanging the key if the event has a swap
 * dictionary. The popup getters build their keys from a popup name and a piece name, and all go
 * through that same lookup, so a swap can reach each of their texts. The core must have been set
 * by `Initialize` before any of this runs.
 */
#include "modules/events_postcard/services/SubControllerLocalization.h"

#include "localization/arabic/ArabicFixer.h"
#include "modules/events_core/services/LocalizationUtils.h"
#include "modules/events_postcard/Constants.h"

namespace quillora::postcard {

using Texts = SubControllerLocalization;

// An empty list is valid; just a missing one is an error. On success `error` is cleared.
bool PostcardLocalizationKeysSwapDictionary::Validate(std::string& error) const {
    error = _array ? "" : "array is null";
    return _array.has_value();
}

// A linear search from the front. No list and no match both give nullopt, which leaves the caller
// with its own key.
std::optional<std::string> PostcardLocalizationKeysSwapDictionary::TryGetValue(std::string_view key) const {
    if (!_array) return std::nullopt;
    const auto found = std::ranges::find(*_array, key, &localization::LocalizationItem::Key);
    return found == _array->end() ? std::nullopt : std::optional(found->Value);
}

void Texts::Add(std::uint32_t eventId, Files files, std::string_view part, int priority) {
    _coreLocalization->TryAddLocalizationEvent(_coreLocalization->CreateAdditionalProvider(
        Constants::EventTypeId, eventId, std::move(files), {.Part = part, .Priority = priority}));
}

void Texts::AddEventLocalizationFull(std::uint32_t eventId, Files files,
                                     engine::Ref<PostcardLocalizationKeysSwapDictionary> swapDictionary) {
    // An empty part and priority 1, where the banner's texts are added with "banner" and 0.
    Add(eventId, std::move(files), {}, 1);
    // Replaces the dictionary of an earlier call for this event; a null one is accepted and means
    // no swaps.
    _swapDictionaries[eventId] = std::move(swapDictionary);
}

void Texts::RemoveEventLocalization(std::uint32_t eventId) {
    _coreLocalization->TryRemoveLocalizationEvent(Constants::EventTypeId, eventId);
}

bool Texts::IsArabic() const {
    return _coreLocalization->IsArabic();
}

// Text in other languages comes back unchanged.
std::string Texts::FixArabicIfNeeded(const std::string& text) const {
    return IsArabic() ? localization::ArabicFixer::Fix(text, false, _coreLocalization->UseHindu()) : text;
}

std::string Texts::GetTranslationWithSwap(std::string_view key, std::uint32_t eventId,
                                          events::TranslationOptions options) const {
    // Declared outside the `if` because the key passed on below may be a view into it, so it has
    // to live until the call returns.
    std::optional<std::string> swapped;
    if (const auto swaps = _swapDictionaries.find(eventId); swaps != _swapDictionaries.end() && swaps->second)
        swapped = swaps->second->TryGetValue(key);
    return _coreLocalization->GetTranslation(swapped ? *swapped : key, Constants::EventTypeId, eventId, options);
}

std::string Texts::Get(std::uint32_t eventId, std::string_view popup, std::string_view piece) const {
    // For popup "finish_win" and piece "title" the key is "um_postcard_finish_win_title".
    return GetTranslation(eventId, fmt::format("um_postcard_{}_{}", popup, piece));
}

Texts::PagesTexts Texts::GetPages(std::uint32_t id, std::string_view popup) const {
    return {Get(id, popup, "title"), Get(id, popup, "button_next"), Get(id, popup, "button_ok"), IsArabic()};
}

Texts::PopupTexts Texts::GetPopup(std::uint32_t id, std::string_view popup) const {
    return {Get(id, popup, "title"), Get(id, popup, "text"), Get(id, popup, "button_ok")};
}

Texts::AvatarRewardTexts Texts::GetAvatarRewardPopupTranslations(std::uint32_t eventId) const {
    const auto get = [&](std::string_view piece) { return Get(eventId, "avatar_reward", piece); };
    return {get("title"), get("text"), get("button_apply"), get("button_later")};
}

Texts::LoseTexts Texts::GetLoseTranslations(std::uint32_t eventId) const {
    const auto get = [&](std::string_view piece) { return Get(eventId, "finish_lose", piece); };
    // The values are matched to the struct's fields by position, so this order must follow the
    // declaration of `LoseTexts`.
    return {get("title"), get("timer"), get("text"), get("button_ok")};
}

std::string Texts::GetAmountLocalized(std::uint32_t eventId, std::uint32_t rewardAmount, bool withPlus) const {
    // The formatter is given an int, so larger amounts are capped first: 3000000000 becomes
    // 2147483647 instead of turning negative.
    const auto amount = static_cast<int>(std::min<std::uint32_t>(rewardAmount, std::numeric_limits<int>::max()));
    return events::LocalizationUtils::GetCounterFormatted(
        amount, GetTranslation(eventId, "um_postcard_counter_mask", {.WithFix = false}), Get(eventId, "counter", "k"),
        Get(eventId, "counter", "m"), withPlus);
}

}  // namespace quillora::postcard
