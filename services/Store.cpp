/*
 * Loads, edits and saves JSON documents under a single mutex, so changes to different documents
 * wait for each other too. Without a folder the documents live in a map. The edit runs before
 * anything is put back, so one that throws leaves nothing written.
 */
#include "services/Store.h"

#include "engine/platform/Files.h"
#include "storage/files/FileBinaryDataProvider.h"

namespace services {

using engine::Value;

namespace {

std::filesystem::path fileOf(const std::filesystem::path& folder, const std::string& name) {
    return quillora::data_management::PathOfKey(folder, name + ".json");
}

}  // namespace

Value Store::read(const std::string& name) const {
    std::lock_guard lock(_mutex);
    return load(name);
}

void Store::change(const std::string& name, const std::function<void(Value&)>& edit) {
    // This mutex isn't recursive, so edit must not call read or change of the same store.
    std::lock_guard lock(_mutex);
    Value document = load(name);
    edit(document);
    if (_folder.empty()) {
        _withoutFolder[name] = std::move(document);
        return;
    }
    const auto file = fileOf(_folder, name);
    const std::string text = document.text();
    // Names such as "awards/<user>" need a subfolder, and one that exists already is no error.
    std::filesystem::create_directories(file.parent_path());
    engine::NewFile(file, std::as_bytes(std::span(text))).putInPlace();
}

Value Store::load(const std::string& name) const {
    if (const auto found = _withoutFolder.find(name); found != _withoutFolder.end()) return found->second;
    const auto file = fileOf(_folder, name);
    const auto bytes = _folder.empty() ? std::nullopt : engine::readFile(file);
    if (!bytes) return Value::object();
    return Value::parse(std::string(reinterpret_cast<const char*>(bytes->data()), bytes->size()));
}

}  // namespace services
