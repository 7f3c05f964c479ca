/*
 * Sets up the game's data services on a temporary folder, with fixed answers in place of the
 * device's own. Building a Program starts an application and binds the storage, which is enough
 * for reading and writing records; StartSaves then binds and initializes the services on top of
 * it. Destroying one Program and building another on the same folder acts as a restart of the
 * game. The free functions below look at the resulting files without going through the services.
 */
#pragma once

#include <gtest/gtest.h>

#include <fstream>

#include "core/app/ApplicationUtils.h"
#include "core/di/ProjectContext.h"
#include "engine/app/Application.h"
#include "engine/object/Object.h"
#include "game_data/profile/NotificationsProfileManager.h"
#include "game_data/saves/SaveDataManager.h"
#include "platform/app/NimboAppController.h"
#include "platform/standin/Journal.h"

namespace quillora::game::test {

namespace fs = std::filesystem;

struct TemporaryFolder {
    // mkdtemp writes the final name over the X's, so it needs a buffer of its own, and the path is
    // copied before that buffer goes.
    fs::path path = [] {
        std::string name = (fs::temp_directory_path() / "saves-XXXXXX").string();
        return fs::path(mkdtemp(name.data()));
    }();
    ~TemporaryFolder() { fs::remove_all(path); }
};

struct AppController : platform::NimboAppController {
    // A fixed time lets a test compare the stored install date exactly.
    core::DateTime InstallDate() const override { return {2024, 7, 5, 12, 0, 0, core::DateTimeKind::Utc}; }

protected:
    void OnInitialize() override { SetInitialized(); }
};

struct Locales : core::VInitializeBase, ILocaleProvider {
    std::vector<std::string> SupportedLocaleCodes() const override { return {"en-US", "en-GB", "de-DE"}; }
    std::string GetPreferredLocale() const override { return "en-US"; }
    // en-US and en-GB share a group, so progress in one can count for the other, while de-DE
    // stands alone.
    std::vector<std::string> GetLocalesInLanguageGroup(const std::string& locale) const override {
        if (locale.starts_with("en-")) return {"en-US", "en-GB"};
        return {locale};
    }
    REFLECT(Locales, (core::VInitializeBase, ILocaleProvider))

protected:
    void OnInitialize() override { SetInitialized(); }
};

struct DeviceUtils : platform::NimboUtils {
    // One GiB, 1073741824 bytes, which still fits an int before it is widened.
    std::int64_t GetAvailableDiskMemoryBytes() override { return 1 << 30; }
};

class EmptyProject : public core::ProjectContext {
protected:
    void InitContainer() override {}
    REFLECT(EmptyProject, (core::ProjectContext))
};

/// The game's data services as they run on a device whose files are in the folder. Only one runs at a time.
class Program {
public:
    // The members are ready before this body runs, so it can bind them. The project object is
    // created before the global context is asked for.
    explicit Program(const fs::path& folder, const fs::path& assets = {}) : _app(Settings(folder, assets)) {
        engine::Object::create("Project").add<EmptyProject>();
        core::ProjectContext::GetGlobalContext().RegisterContext(_context);
        _context.BindWithImplementation<platform::INimboAppController>(appController);
        _context.BindWithImplementation<ILocaleProvider>(std::make_shared<Locales>());
        _context.Bind(storage);
    }
    // Runs before the members are destroyed, so the global context lets go of this one while it is
    // still whole.
    ~Program() { core::ProjectContext::GetGlobalContext().UnregisterContext(_context); }

    // Meant for one call per Program; the three services are bound before Initialize runs over the
    // context.
    void StartSaves() {
        _context.Bind(profile);
        _context.Bind(notifications);
        _context.Bind(saves);
        _context.Initialize();
        EXPECT_TRUE(saves->IsInitialized());
    }

    /// The reasons of all failures reported so far.
    std::vector<std::string> Reports() {
        _app.step();
        _app.step();
        std::vector<std::string> reports;
        for (const auto& event : platform::standin::Journal::Events("game_handled_exception"))
            reports.push_back(event.at("source").asString() + " " + event.at("reason").asString());
        return reports;
    }

    core::ContextBase& Context() { return _context; }
    engine::Application& App() { return _app; }

private:
    // Static, because it is called to build the first member, before any other exists.
    static engine::ApplicationSettings Settings(const fs::path& folder, const fs::path& assets) {
        engine::ApplicationSettings settings;
        settings.data = folder;
        settings.seed = 1;
        if (!assets.empty()) settings.assets.insert(settings.assets.begin(), assets);
        return settings;
    }

    engine::Application _app;
    core::ContextBase _context;
    DeviceUtils _utils;

public:
    std::shared_ptr<AppController> appController = std::make_shared<AppController>();
    // Takes _utils, so it has to be declared after it.
    std::shared_ptr<storage::LocalStorage> storage =
        std::make_shared<storage::LocalStorage>(storage::LocalStorageConfig(), _utils);
    std::shared_ptr<UserProfileManager> profile = std::make_shared<UserProfileManager>();
    std::shared_ptr<NotificationsProfileManager> notifications = std::make_shared<NotificationsProfileManager>();
    std::shared_ptr<SaveDataManager> saves = std::make_shared<SaveDataManager>();
};

/// Everything in the files below the folder, by their names.
inline std::map<std::string, std::string> Files(const fs::path& folder) {
    std::map<std::string, std::string> files;
    if (!fs::exists(folder)) return files;
    // Directories and links to devices are skipped; keys are paths relative to the folder.
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) {
            std::ifstream file(entry.path(), std::ios::binary);
            files[fs::relative(entry.path(), folder)] = std::string(std::istreambuf_iterator(file), {});
        }
    return files;
}

inline std::size_t CountFiles(const std::string& record) {
    std::size_t count = 0;
    // With "_back" added, GameInProgressData doesn't also count the files of
    // GameInProgressDataCollection.
    for (const auto& [name, content] : Files(utils::ApplicationUtils::SaveDirectory()))
        count += name.starts_with(record + "_back");
    return count;
}

}  // namespace quillora::game::test
