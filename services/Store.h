#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <mutex>
#include <string>

#include "engine/base/Value.h"

namespace services {

/// What the services have been told: JSON documents by names such as "awards/<user>", one file each. Any thread may use
/// it. A name that leads out of the folder throws.
class Store {
public:
    /// Without a folder nothing outlives the store.
    explicit Store(std::filesystem::path folder = {}) : _folder(std::move(folder)) {}

    /// An empty object when there is none.
    engine::Value read(const std::string& name) const;
    /// Nobody else reads or changes anything meanwhile. When this returns it is kept; when it throws, nothing changed.
    void change(const std::string& name, const std::function<void(engine::Value&)>& edit);

private:
    engine::Value load(const std::string& name) const;

    const std::filesystem::path _folder;
    mutable std::mutex _mutex;
    std::map<std::string, engine::Value> _withoutFolder;
};

}  // namespace services
