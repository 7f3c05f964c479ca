/*
 * Builds the app's file paths from one data folder, compares version texts, sums checksums and
 * passes system requests on to the engine or the native bridge. Nothing is remembered between
 * calls: what depends on the running app is fetched anew through `engine::app()`. Version
 * comparison cuts its texts with `component` and reads the pieces with `number`; the setting
 * helpers split theirs at the first comma.
 */
#include "core/app/ApplicationUtils.h"

#include <charconv>
#include <numeric>
#include <thread>

#include "core/native/NativeBridge.h"
#include "engine/app/Application.h"
#include "engine/platform/Device.h"

namespace quillora::utils {

namespace {

// The persistent folder holds the saves; what was downloaded stands beside it, so that it can be cleared alone.
std::filesystem::path persistent() {
    return engine::app().settings().data / "files";
}
std::filesystem::path downloaded() {
    return engine::app().settings().data / "QuilloraData";
}

// `from` moves past the dot, so repeated calls walk the text: "1.2" gives "1" with `from` at 2,
// then "2" with `from` at 4. That is beyond the size and marks the end; further calls give "0".
std::string component(const std::string& version, std::size_t& from) {
    if (from > version.size()) return "0";
    const std::size_t end = std::min(version.find('.', from), version.size());
    std::string part = version.substr(from, end - from);
    from = end + 1;
    return part;
}
// None unless the whole text is a number that fits an int: "3b", "" and "99999999999" give none.
std::optional<int> number(const std::string& text) {
    int value = 0;
    const auto read = std::from_chars(text.data(), text.data() + text.size(), value);
    return read.ec == std::errc() && read.ptr == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

}  // namespace

std::filesystem::path ApplicationUtils::PersistentDataPath() {
    return persistent();
}
std::filesystem::path ApplicationUtils::SaveDirectory() {
    return persistent() / "save";
}
std::filesystem::path ApplicationUtils::OpsSaveDirectory() {
    return persistent() / "save/ops";
}
std::filesystem::path ApplicationUtils::GameResources() {
    return downloaded() / "resources/game";
}
std::filesystem::path ApplicationUtils::OpsResources() {
    return downloaded() / "resources/ops";
}

bool ApplicationUtils::IsInternetConnection() {
    return engine::app().device().reachability() != engine::Reachability::None;
}

int ApplicationUtils::CompareVersions(const std::string& v1, const std::string& v2) {
    if (v1.empty() || v2.empty()) return v1.empty() == v2.empty() ? 0 : v1.empty() ? 1 : -1;
    for (std::size_t at1 = 0, at2 = 0; at1 <= v1.size() || at2 <= v2.size();) {
        const auto n1 = number(component(v1, at1)), n2 = number(component(v2, at2));
        // A part that is a number ranks above one that is not. When neither is, the comparison
        // ends as equal, whatever follows.
        if (!n1 && !n2) return 0;
        if (!n1 || !n2) return n1 ? -1 : 1;
        // Parts compare as numbers, not as letters: "1.10" against "1.9" gives -1, as 10 is above
        // 9.
        if (*n1 != *n2) return *n1 < *n2 ? 1 : -1;
    }
    return 0;
}

int ApplicationUtils::CalculateChecksum(std::span<const std::uint8_t> bytes) {
    // The unsigned sum may wrap without harm, since its range is a multiple of 256. Bytes 200 and
    // 100 give 300, thus 44.
    return std::accumulate(bytes.begin(), bytes.end(), 0u) % 256;
}

int ApplicationUtils::CalculateChecksum(const std::string& text) {
    // The bytes of a character's number are the same whatever way it is stored.
    unsigned sum = 0;
    for (std::size_t i = 0; i < text.size();) {
        const auto lead = static_cast<unsigned char>(text[i++]);
        // The range of the lead byte tells which of its bits belong to the number; each following
        // byte adds six more. C3 A9 gives 3, then 3 * 64 + 41 = 233.
        std::uint32_t code = lead < 0x80 ? lead : lead < 0xE0 ? lead & 0x1F : lead < 0xF0 ? lead & 0x0F : lead & 0x07;
        while (i < text.size() && (text[i] & 0xC0) == 0x80) code = code << 6 | (text[i++] & 0x3F);
        sum += (code & 0xFF) + (code >> 8 & 0xFF) + (code >> 16);
    }
    return static_cast<int>(sum % 256);
}

void ApplicationUtils::GoToBackground() {
    core::NativeBridge::CallStatic("com.quillora.core.Activity", "moveTaskToBack", {engine::Value(true)});
}
void ApplicationUtils::Quit() {
    engine::app().quit();
}
void ApplicationUtils::OpenURL(const std::string&, const std::string& webUrl) {
    engine::app().device().openUrl(webUrl);
}

bool ApplicationUtils::CreateDirectory(const std::filesystem::path& directory, std::string& error) {
    std::error_code code;
    std::filesystem::create_directories(directory, code);
    // A folder that exists leaves `code` clear although `create_directories` returns false, so
    // success is read from `code`.
    error = code ? code.message() : "";
    return !code;
}

void ApplicationUtils::TestNonfatal() {
    throw std::runtime_error("TestNonfatal");
}
void ApplicationUtils::TestAnr() {
    std::this_thread::sleep_for(std::chrono::seconds(7));
}
void ApplicationUtils::TestCrash() {
    core::NativeBridge::CallStatic("com.quillora.core.Activity", "crash",
                                   {engine::Value("This is a test crash, ignore.")});
}

bool StreamingAssetPath::TryGetPath(const std::string& value, std::string& path) {
    const auto comma = value.find(',');
    const bool found = comma != std::string::npos && comma > 0;
    path = found ? value.substr(0, comma) : "";
    return found;
}
std::string StreamingAssetPath::GetPath(const std::string& value) {
    std::string path;
    TryGetPath(value, path);
    return path;
}
bool StreamingAssetPath::TryGetGuid(const std::string& value, std::string& guid) {
    // Commas after the first belong to the identifier. "a," has none and gives false with an empty
    // `guid`.
    const auto comma = value.find(',');
    const bool found = comma != std::string::npos && comma + 1 < value.size();
    guid = found ? value.substr(comma + 1) : "";
    return found;
}

}  // namespace quillora::utils
