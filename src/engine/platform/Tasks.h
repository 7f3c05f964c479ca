#pragma once

namespace engine {

/// Work on other threads.
class Tasks {};

}  // namespace engine
