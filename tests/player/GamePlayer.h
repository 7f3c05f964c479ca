#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>

#include "Player.h"
#include "core/di/ProjectContext.h"
#include "core/time/DateTime.h"
#include "engine/base/Value.h"
#include "platform/standin/Journal.h"
#include "player/Sight.h"

namespace quillora::app {
class Program;
}
namespace services {
class LocalServices;
}

/// Plays the whole game, from its first scene, without a window and with the clock in its own hand:
///
///     setLanguage("fr");
///     startInMenu();
///     tapPicture("kit/icons/settings");
///     waitForText(text("settings_language"));
///     savePicture("/tmp/settings.png");
///
/// An error in the game's log fails the test. What is waited for in vain throws, and tells what is on the screen. The
/// fingers are `Player`'s; what the game has told the device is in `Journal`.
class GamePlayer : public Player {
public:
    using Journal = quillora::platform::standin::Journal;
    enum class Services { Down, Up, Silent };
    static constexpr float Patience = 10;  ///< seconds of the game's time

    GamePlayer();
    ~GamePlayer();

    // The device. These count from the next start on; at first it is an American phone that shows every
    // interstitial that the game asks for.
    void setDevice(std::string name) { _device = std::move(name); }
    void setLanguage(std::string code) { _language = std::move(code); }
    void setSeed(std::uint64_t seed) { _seed = seed; }
    /// In place of one member of a settings file, such as "locales/en_us.json".
    void setInAsset(const std::filesystem::path& asset, const std::string& key, engine::Value value);
    /// The maker's services; at first nobody answers. `Up` and `Silent` may also take turns while the game runs.
    void setServices(Services state);
    services::LocalServices& services() { return *_services; }
    /// Their clock shows so much more than the device's.
    void setServicesAhead(quillora::core::TimeSpan span) { _servicesAhead = span; }
    /// Those of another program, at that address.
    void useServicesAt(std::string url) { _foreignServices = std::move(url); }

    // These count at any time, the remote configuration within a second.
    /// In place of what "assets/device/remote_config.jsonc" says.
    void setConfig(const std::string& key, engine::Value value) {
        change("remote_config.jsonc", key, std::move(value));
    }
    /// The same for "facts.jsonc", such as "consent": "ask".
    void setFact(const std::string& name, engine::Value value) { change("facts.jsonc", name, std::move(value)); }
    void setAbGroup(const std::string& test, const std::string& group) { change("ab_groups.jsonc", test, group); }
    void setOnline(bool online);
    /// Universal time, which is also the device's. It begins on Monday, 2 March 2026, at noon, and goes on over
    /// restarts.
    void setDate(quillora::core::DateTime date);
    quillora::core::DateTime date() const;

    // The program's life. Its data stays from one start to the next.
    /// Up to its first frame.
    void start();
    /// As somebody who has done the tutorial, until the main menu answers.
    void startInMenu();
    /// As a player closes it.
    void quit();
    /// Without warning: only what is on the disk now stays.
    void kill();
    /// The same, at the moment when `copyData` made that copy. It is used up.
    void killAsOf(const std::filesystem::path& copy);
    /// With the files' times, by which the game may tell the newest.
    void copyData(const std::filesystem::path& copy) const;
    /// Quits, and leaves the device as if the game had never been on it.
    void forgetEverything();
    void restart() { quit(), start(); }
    bool isRunning() const { return _program != nullptr; }
    /// To another program and back. Meanwhile time passes, but the game has no frames.
    void leave();
    void comeBack();
    /// Away for so long that coming back begins a session, when "session_seconds" is 1.
    void nextSession() { leave(), wait(2), comeBack(), settle(); }
    std::filesystem::path dataFolder() const;

    // Waiting.
    void wait(float seconds);
    /// False when it hasn't come about in time.
    bool waitAtMost(float seconds, const std::function<bool()>& condition);
    void waitUntil(const std::string& what, const std::function<bool()>& condition, float seconds = Patience);
    engine::Label& waitForText(const std::string& text, float seconds = Patience);
    /// Until the game has asked what it wants to ask, and all of it is answered.
    void settle();
    /// Until the window with this id is on top and has the input.
    void waitForScreen(const std::string& screenId, float seconds = Patience);

    // Looking. Texts are compared as they are shown, whole; pictures go by the names of their assets.
    /// The id of the window on top; empty when there is none.
    std::string screen() const;
    std::vector<std::string> texts() const;
    bool sees(const std::string& text) const { return findText(text) != nullptr; }
    bool seesPicture(const std::string& name) const { return findPicture(name) != nullptr; }
    /// Of several, one that a finger reaches; none when none is visible.
    engine::Label* findText(const std::string& text) const;
    engine::Image* findPicture(const std::string& name) const;
    /// The first component of a class that is switched on, for what has neither text nor picture of its own.
    template <class T>
    T* find() const {
        const auto all = sight::active<T>();
        return all.empty() ? nullptr : all.front();
    }
    /// What the game says for a key in its present language.
    std::string text(std::string_view key) const;
    void savePicture(const std::filesystem::path& pngFile) const;
    /// One text parameter of every analytics event of that name in this run; with a second one, "first/second".
    static std::vector<std::string> reported(std::string_view event, std::string_view parameter,
                                             std::optional<std::string_view> second = {});
    /// For a look behind the screen.
    template <class T>
    T& service() const {
        return *quillora::core::ProjectContext::GetInstance<T>();
    }

    // Doing. Both wait until it rests where a finger reaches it.
    void tapText(const std::string& text);
    void tapPicture(const std::string& name);
    /// Taps a text and waits for the window that it leads to.
    void go(std::string_view key, const std::string& screenId);
    void openSettings();
    /// Takes the first choice of the device's own window. False when it shows none.
    bool answerSheet();
    void back() { key(engine::Key::Back); }

    /// Errors in the log that contain this are meant to happen.
    void allowError(std::string part) { _allowedErrors.push_back(std::move(part)); }
    /// All others so far.
    const std::vector<std::string>& errors() const { return _errors; }

protected:
    /// While time passes, before each frame.
    virtual void watch() {}

private:
    void change(const std::string& deviceFile, const std::string& key, engine::Value value);
    void pointToServices();
    void frame();
    void tapWhenAtRest(const std::string& what, const std::function<engine::Graphic*()>& look);

    const std::filesystem::path _folder;
    int _kills = 0;
    std::string _device = "phone", _language = "en-US";
    std::uint64_t _seed = 1, _starts = 0;
    bool _online = true;
    quillora::core::DateTime _date{2026, 3, 2, 12, 0, 0, quillora::core::DateTimeKind::Utc};
    std::vector<std::string> _allowedErrors, _errors;
    engine::Subscription _log;
    std::unique_ptr<services::LocalServices> _services;
    quillora::core::TimeSpan _servicesAhead;
    std::string _foreignServices;
    std::unique_ptr<quillora::app::Program> _program;
};

/// A test of the whole game. It has not started yet, so that the device can be set up first.
class GameTest : public testing::Test, public GamePlayer {};
