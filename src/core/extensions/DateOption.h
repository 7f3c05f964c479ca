#pragma once

#include <string>

#include "core/time/DateTime.h"

namespace quillora::extensions {

/// A moment as it is typed on a command line, in the machine's zone: "2026-03-31 23:58", or "2026-03-31" for noon.
/// Gives it in universal time, also where no application runs; throws for any other text.
core::DateTime ParseDateOption(const std::string& text);

}  // namespace quillora::extensions
