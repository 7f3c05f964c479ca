/*
 * Makes one asset from a file's bytes, copied unchanged, and registers the same loader for both
 * file endings while static objects are initialised.
 */
#include "engine/assets/TextAsset.h"

namespace engine {

namespace {

AssetSource::Loaded load(AssetSource&, const std::string&, std::span<const std::byte> file) {
    AssetSource::Loaded assets;
    assets.push_back(std::make_unique<TextAsset>(Bytes(file.begin(), file.end())));
    return assets;
}
[[maybe_unused]] const bool known =
    AssetSource::registerLoader({".txt", &load}) && AssetSource::registerLoader({".bytes", &load});

}  // namespace

}  // namespace engine
