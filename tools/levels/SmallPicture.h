#pragma once

#include <cstddef>
#include <vector>

#include "engine/draw/Picture.h"

namespace quillora::tools {

/// A PNG file of half the width and height, with a palette: of a flat drawing, two or three kilobytes.
std::vector<std::byte> SmallPng(const engine::Picture& picture);

}  // namespace quillora::tools
