#pragma once

#include "engine/assets/Assets.h"

namespace engine {

/// Assets that arrive as one file, an ordinary zip archive; `tools/pack_bundle.py` makes them from a folder. Destroying
/// it unloads everything that came from it; `Assets::adopt` ends it too, but keeps what is in use.
class Bundle final : public AssetSource {
public:
    // Both throw with the reason when the archive is damaged or would be dangerous to unpack.
    static std::unique_ptr<Bundle> fromFile(const std::filesystem::path& file);
    static std::unique_ptr<Bundle> fromMemory(Bytes archive);

    std::vector<std::string> files() const override;
    std::optional<Bytes> read(const std::string& file) const override;

private:
    struct Entry {
        std::size_t offset, packedSize, size;
        std::uint32_t crc;
        bool packed;
    };

    explicit Bundle(Bytes archive);

    Bytes _archive;
    std::map<std::string, Entry> _entries;
};

}  // namespace engine
