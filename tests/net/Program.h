#pragma once

#include "engine/platform/Device.h"
#include "net/queue/VNetwork.h"
#include "platform/Services.h"
#include "services/LocalServices.h"

/// The program as far as the network needs it, from its start to its end. Another one with the same folder is its next
/// run.
class Program {
public:
    explicit Program(const std::filesystem::path& folder) : app(Settings(folder)) {
        core::ProjectContext::GetGlobalContext().RegisterContext(_context);
        app.device().setReachability(engine::Reachability::LocalNetwork);
        _context.BindWithImplementation<INimboAbController>(std::make_shared<NimboAbController>());
        _context.BindWithImplementation<IConfigController>(config);
        _context.BindWithImplementation<INimboAppController>(controller);
        _context.Initialize();
        for (int i = 0; i < 100 && !config->IsInitialized(); ++i) app.stepFor(0.1f);
    }
    ~Program() { core::ProjectContext::GetGlobalContext().UnregisterContext(_context); }

    engine::Application app;
    std::shared_ptr<NimboAppController> controller = std::make_shared<NimboAppController>();
    std::shared_ptr<NimboConfig> config = std::make_shared<NimboConfig>();

private:
    static engine::ApplicationSettings Settings(const std::filesystem::path& folder) {
        engine::ApplicationSettings settings;
        settings.data = folder / "data";
        settings.assets.insert(settings.assets.begin(), folder);
        return settings;
    }
    core::ContextBase _context;
};

/// Frames without length: the network works while the program's clock stands still.
template <class Condition>
void waitUntil(Condition condition, const char* what) {
    for (int i = 0; i < 10000 && !condition(); ++i) {
        engine::app().step(0);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(condition()) << "This never came: " << what;
}
#define WAIT_UNTIL(condition) waitUntil([&] { return condition; }, #condition)

/// Lets whatever may still happen by itself happen.
inline void settle() {
    for (int i = 0; i < 50; ++i) {
        engine::app().step(0);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}
inline void pass(float seconds) {
    engine::app().stepFor(seconds, 0.25f);
}

inline void writeFile(const std::filesystem::path& file, std::string_view text) {
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary) << text;
}
