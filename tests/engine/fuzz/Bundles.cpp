// Any bytes must give a bundle or an error, and so must each file in it; no name may lead out of a folder.
#include <cstdlib>

#include "engine/assets/Bundle.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) try {
    const auto bytes = std::as_bytes(std::span(data, size));
    const auto bundle = engine::Bundle::fromMemory({bytes.begin(), bytes.end()});
    for (const std::string& file : bundle->files()) {
        const auto path = std::filesystem::path(file).lexically_normal();
        if (path.is_absolute() || *path.begin() == ".." || !bundle->read(file)) std::abort();
    }
    return 0;
} catch (const std::runtime_error&) {
    return 0;
}
