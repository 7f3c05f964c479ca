/*
 * Serves asset files from a map of names to texts, so a test can resolve objects by name and type
 * without touching the disk.
 */
#pragma once

#include "engine/assets/Assets.h"

/// Assets that a test writes down.
struct MadeAssets : engine::AssetSource {
    explicit MadeAssets(std::map<std::string, std::string> content) : content(std::move(content)) {}
    std::vector<std::string> files() const override {
        std::vector<std::string> names;
        for (const auto& [name, text] : content) names.push_back(name);
        return names;
    }
    std::optional<engine::Bytes> read(const std::string& file) const override {
        // A file that isn't in the map makes at throw std::out_of_range, so the result is never an
        // empty optional.
        const auto bytes = std::as_bytes(std::span(content.at(file)));
        return engine::Bytes(bytes.begin(), bytes.end());
    }
    template <class T>
    engine::Ref<T> get(std::string_view name) {
        return &dynamic_cast<T&>(resolve(name, engine::typeOf<T>()));
    }
    std::map<std::string, std::string> content;
};
