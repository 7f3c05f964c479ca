#pragma once

#include <string_view>

#include "engine/assets/Assets.h"

namespace engine {

/// A file's bytes as they are, from files that end in ".txt" or ".bytes".
class TextAsset : public Asset {
public:
    explicit TextAsset(Bytes bytes) : _bytes(std::move(bytes)) {}

    const Bytes& bytes() const { return _bytes; }
    std::string_view text() const { return {reinterpret_cast<const char*>(_bytes.data()), _bytes.size()}; }

private:
    const Bytes _bytes;

    REFLECT(TextAsset, (Asset))
};

}  // namespace engine
