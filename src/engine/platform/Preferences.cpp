#include "engine/platform/Preferences.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Saves.h"

namespace engine {

namespace {

// One entry a line: the key, a tab, the text. These characters are written as a backslash and a letter.
constexpr std::pair<char, char> Escapes[] = {{'\\', '\\'}, {'\t', 't'}, {'\n', 'n'}, {'\r', 'r'}};

void appendEscaped(std::string& line, std::string_view text) {
    for (const char c : text) {
        const auto escape = std::find_if(std::begin(Escapes), std::end(Escapes), [c](auto e) { return e.first == c; });
        if (escape == std::end(Escapes))
            line += c;
        else
            (line += '\\') += escape->second;
    }
}

std::string unescaped(std::string_view text) {
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const auto escape =
            text[i] != '\\' || i + 1 == text.size()
                ? std::end(Escapes)
                : std::find_if(std::begin(Escapes), std::end(Escapes), [&](auto e) { return e.second == text[i + 1]; });
        result += escape == std::end(Escapes) ? text[i] : (++i, escape->first);
    }
    return result;
}

}  // namespace

Preferences::Preferences(std::filesystem::path file) : _file(std::move(file)) {
    load();
}

void Preferences::load() {
    const auto content = readFile(_file);
    if (!content) return;
    std::string_view rest(reinterpret_cast<const char*>(content->data()), content->size());
    int damaged = 0;
    while (!rest.empty()) {
        const std::string_view line = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        const auto tab = line.find('\t');
        if (tab == std::string_view::npos)
            ++damaged;
        else
            _texts.insert_or_assign(unescaped(line.substr(0, tab)), unescaped(line.substr(tab + 1)));
    }
    if (damaged > 0) Log::warning(fmt::format("{}: passed over {} damaged lines", _file.filename().string(), damaged));
}

const std::string* Preferences::find(std::string_view key) const {
    const auto place = _texts.find(key);
    return place == _texts.end() ? nullptr : &place->second;
}

void Preferences::set(std::string_view key, std::string text) {
    if (const std::string* known = find(key); known && *known == text) return;
    _texts.insert_or_assign(std::string(key), std::move(text));
    ++_version;
}

void Preferences::remove(std::string_view key) {
    const auto place = _texts.find(key);
    if (place == _texts.end()) return;
    _texts.erase(place);
    ++_version;
}

void Preferences::clear() {
    if (!_texts.empty()) ++_version;
    _texts.clear();
}

void Preferences::saveNews() {
    if (_triedVersion == _version || (_writing && !_writing.isDone())) return;
    if (app().saves().isTogether(_file)) return void(save());
    _triedVersion = _version;
    _writing = app().tasks().run([file = _file, content = fileContent()] {
        return guarded([&] { replaceFile(file, std::as_bytes(std::span(content))); });
    });
}

bool Preferences::save() {
    if (const Task<bool> writing = std::exchange(_writing, {}); writing && writing.get()) _savedVersion = _triedVersion;
    if (_savedVersion == _version) return true;
    _triedVersion = _version;
    const std::string content = fileContent();
    if (!guarded([&] { app().saves().saveFile(_file, std::as_bytes(std::span(content))); })) return false;
    _savedVersion = _version;
    return true;
}

std::string Preferences::fileContent() const {
    std::string content;
    for (const auto& [key, text] : _texts) {
        appendEscaped(content, key);
        content += '\t';
        appendEscaped(content, text);
        content += '\n';
    }
    return content;
}

}  // namespace engine
