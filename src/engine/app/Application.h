#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/app/Clock.h"
#include "engine/app/Scenes.h"
#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "engine/base/Random.h"

namespace engine {

class Assets;
class Audio;
class Device;
class Input;
class Layout;
class ObjectLife;
class Preferences;
class Renderer;
class Routines;
class Saves;
class Tasks;
class Tweens;
class Web;
class Window;

/// Where this build keeps its data: the checkout's `assets/` and what the build made from it.
std::vector<std::filesystem::path> defaultAssetFolders();
/// Such as "1.0.0".
std::string buildVersion();

struct ApplicationSettings {
    std::string name = "quillora";
    std::string identifier = "com.quillora.crossword";  ///< by which a device knows the program
    std::string version = buildVersion();
    bool window = false;
    Vec2i size{1080, 2340};                                             ///< of the screen, in pixels
    float density = 420;                                                ///< dots per inch
    std::vector<std::filesystem::path> assets = defaultAssetFolders();  ///< the first that has a file wins
    /// Everything the program writes is below it. Empty: the user's own folder with a window, else a fresh temporary
    /// one.
    std::filesystem::path data;
    std::optional<std::uint64_t> seed;  ///< of the program's chance; none: another one each time
};

/// The running program: its frame loop and all that lives as long as it does. The same object runs in a window and
/// without one; without one, the caller steps the clock, pictures are drawn to memory and input is scripted.
///
/// A frame's order, which code may rely on:
///   1. posted actions, first in first out    6. late updates
///   2. input events                          7. layout of what changed
///   3. component updates                     8. drawing
///   4. routines                              9. routines that wait for the end of the frame
///   5. tweens                               10. freeing what was destroyed
///
/// One in which a scene is left takes two steps: the new scene is built between the tweens and the late updates, and
/// the last picture stays until then.
class Application {
public:
    explicit Application(ApplicationSettings settings = {});
    ~Application();
    Application(const Application&) = delete;

    /// The one there is; throws when there is none.
    static Application& current();
    static bool exists();

    /// Frames at a steady pace, at most 60 a second, until `quit`.
    void run();
    /// One frame that lasts the given time, or the second half of one in which a scene was left.
    void step(float seconds = 1.f / 60);
    /// As many frames as fit in the time, the last one shortened.
    void stepFor(float seconds, float frame = 1.f / 60);
    void quit() { _quitting = true; }
    /// Leaves the screen, as for a phone's home key, and is paused once it has. Without a window that is the next
    /// frame.
    void goToBackground();
    /// A paused program has no frames, also when it is stepped: only real time passes, and posted actions run.
    bool isPaused() const { return _paused; }

    /// Runs the action at the start of the next frame; from any thread.
    void post(std::function<void()> action);
    bool isMainThread() const;

    const ApplicationSettings& settings() const { return _settings; }
    /// Where the program keeps its files from one run to the next.
    std::filesystem::path persistentFolder() const { return _settings.data / "files"; }
    /// The one source of chance, for the main thread.
    Random& random() { return _random; }
    Clock& clock() { return _clock; }
    Scenes& scenes() { return *_scenes; }
    Assets& assets() { return *_assets; }
    Audio& audio() { return *_audio; }
    Device& device() { return *_device; }
    Input& input() { return *_input; }
    Layout& layout() { return *_layout; }
    Preferences& preferences() { return *_preferences; }
    Renderer& renderer() { return *_renderer; }
    Routines& routines() { return *_routines; }
    Saves& saves() { return *_saves; }
    Tasks& tasks() { return *_tasks; }
    Tweens& tweens() { return *_tweens; }
    Web& web() { return *_web; }

    Event<bool> onFocusChanged;
    Event<bool> onPauseChanged;
    Event<> onQuitting;

    // The window, or a test, tells of these.
    void setFocused(bool focused);
    void setPaused(bool paused);

    ObjectLife& objectLife() { return *_objectLife; }  ///< for the engine's own objects only

private:
    void tick(double seconds, double realSeconds);
    void beginFrame();
    void endFrame();
    void draw();

    ApplicationSettings _settings;
    std::filesystem::path _temporaryData;
    Clock _clock;
    Random _random;
    bool _quitting = false, _focused = true, _paused = false;
    double _preferencesSavedAt = 0;  // real time

    // Destroyed from the last to the first.
    std::unique_ptr<Device> _device;
    std::unique_ptr<Tasks> _tasks;
    std::unique_ptr<Saves> _saves;
    std::unique_ptr<Preferences> _preferences;
    std::unique_ptr<Window> _window;
    std::unique_ptr<Renderer> _renderer;
    std::unique_ptr<Audio> _audio;
    std::unique_ptr<Assets> _assets;
    std::unique_ptr<Web> _web;
    std::unique_ptr<Layout> _layout;
    std::unique_ptr<Input> _input;
    std::unique_ptr<Tweens> _tweens;
    std::unique_ptr<Routines> _routines;
    std::unique_ptr<ObjectLife> _objectLife;
    std::unique_ptr<Scenes> _scenes;
};

/// Short for `Application::current()`.
inline Application& app() {
    return Application::current();
}

}  // namespace engine
