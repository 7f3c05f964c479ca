/*
 * Gives the platform tests a running application with its own container, its own data folder and
 * the three main services. A test writes device files and subscribes first, then calls Start,
 * which binds the services and initialises the container. After that it moves time on by stepping
 * _app, since the services get their answers in later frames. Tap plays the part of the player on
 * the dialogs that the device shows.
 */
#pragma once

#include <gtest/gtest.h>

#include <fstream>

#include "core/di/ProjectContext.h"
#include "engine/app/Application.h"
#include "engine/input/Input.h"
#include "engine/object/RectTransform.h"
#include "engine/text/Label.h"
#include "platform/app/NimboAppController.h"
#include "platform/config/NimboAbController.h"
#include "platform/config/NimboConfig.h"
#include "platform/standin/Journal.h"
#include "platform/standin/StandIn.h"

using namespace quillora;
using namespace quillora::platform;
using standin::Journal;

struct TemporaryFolder {
    std::filesystem::path path = [] {
        // mkdtemp overwrites the X's in place, so it needs a buffer that may be changed.
        std::string name = (std::filesystem::temp_directory_path() / "device-XXXXXX").string();
        return std::filesystem::path(mkdtemp(name.data()));
    }();
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
};

/// The services in a container of their own, with the device's files in a folder that the test may write to.
class ServicesTest : public testing::Test {
protected:
    explicit ServicesTest(bool window = false) : _app(Settings(_folder.path, window)) {
        // Lets code that asks the global context find this test's services. The destructor has to
        // take the entry out again before _context is destroyed.
        core::ProjectContext::GetGlobalContext().RegisterContext(_context);
    }
    ~ServicesTest() override { core::ProjectContext::GetGlobalContext().UnregisterContext(_context); }

    static engine::ApplicationSettings Settings(const std::filesystem::path& folder, bool window) {
        engine::ApplicationSettings settings;
        settings.window = window;
        settings.data = folder / "data";
        // Files that WriteDeviceFile puts under "device" are found through this folder.
        settings.assets.insert(settings.assets.begin(), folder);
        return settings;
    }
    void WriteDeviceFile(const std::string& name, const std::string& text) {
        const auto folder = _folder.path / "device";
        std::filesystem::create_directories(folder);
        std::ofstream(folder / name) << text;
    }
    void Start() {
        _context.BindWithImplementation<INimboAbController>(_groups);
        _context.BindWithImplementation<IConfigController>(_config);
        _context.BindWithImplementation<INimboAppController>(_controller);
        // Comes last, so further services have to be bound before Start is called.
        _context.Initialize();
    }
    /// Seconds until it is ready; -1 when that takes more than ten.
    template <class Service>
    float TimeUntilReady(Service& service) {
        // Asks before it steps, so 0 means ready without a single frame, and 30 steps give 3.0.
        for (int tenths = 0; tenths <= 100; ++tenths, _app.stepFor(0.1f))
            if (service.IsInitialized()) return tenths / 10.f;
        return -1;
    }

    /// Presses the button with that title on whatever the device shows.
    void Tap(const std::string& title) {
        for (const auto& root : _app.scenes().persistent().roots())
            for (const auto* label : root->allInChildren<engine::Label>()) {
                if (label->text() != title) continue;
                const engine::Vec2 place = label->rect().worldRectangle().center();
                // Press and release go into separate frames, so the button sees one after the
                // other.
                _app.input().touch(0, place, engine::TouchPhase::Began);
                _app.step();
                _app.input().touch(0, place, engine::TouchPhase::Ended);
                _app.step();
                return;
            }
        FAIL() << "There is no \"" << title << '"';
    }

    // Declared before _app because the settings need its path, and so destroyed after it, when the
    // application no longer uses the files.
    TemporaryFolder _folder;
    engine::Application _app;
    core::ContextBase _context;
    // Created with the fixture, so that tests can subscribe before Start.
    std::shared_ptr<NimboAppController> _controller = std::make_shared<NimboAppController>();
    std::shared_ptr<NimboConfig> _config = std::make_shared<NimboConfig>();
    std::shared_ptr<NimboAbController> _groups = std::make_shared<NimboAbController>();
};
