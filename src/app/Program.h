#pragma once

#include <string>

#include "engine/app/Application.h"

namespace quillora::app {

struct ProgramOptions {
    engine::ApplicationSettings Settings;
    std::string Device = "phone";  ///< one of `engine::DeviceProfile::all`
    std::string Language;          ///< of the device, such as "fr" or "en-GB"; empty for the machine's own
};

/// The whole game, in a window or without one. Whoever makes it runs or steps `engine::app()`.
class Program {
public:
    /// Throws for an unknown device.
    explicit Program(const ProgramOptions& options);
    /// Leaves as a player does: the game loses the focus and is paused, so that all is saved, before it ends.
    ~Program();

    /// Loads the first scene, from which all else follows.
    void Start();

private:
    engine::Application _application;
};

}  // namespace quillora::app
