/*
 * Stores the text entries in the engine's preferences, fetched from the running app at each call,
 * so the provider itself holds no copy of them.
 */
#include "core/data/PlayerPrefsDataProvider.h"

#include "engine/app/Application.h"
#include "engine/platform/Preferences.h"

namespace quillora::data_management {

namespace {
engine::Preferences& preferences() {
    return engine::app().preferences();
}
}  // namespace

void PlayerPrefsDataProvider::Delete(const std::string& key) {
    preferences().remove(key);
}
void PlayerPrefsDataProvider::DeleteAll() {
    preferences().clear();
}
bool PlayerPrefsDataProvider::HasKey(const std::string& key) const {
    return preferences().find(key) != nullptr;
}
void PlayerPrefsDataProvider::ForceSave() {
    preferences().save();
}
void PlayerPrefsDataProvider::SetText(const std::string& key, const std::string& text) {
    preferences().set(key, text);
}
std::optional<std::string> PlayerPrefsDataProvider::GetText(const std::string& key) const {
    const std::string* text = preferences().find(key);
    // An empty text is turned into none, so asking for a number with default 5 gives 5 instead of
    // failing to parse.
    return text && !text->empty() ? std::optional(*text) : std::nullopt;
}

}  // namespace quillora::data_management
