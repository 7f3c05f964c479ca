/*
 * Switches scenes and keeps track of the current one, the previous one and the one on its way. A
 * single component that is kept across scenes holds this state. Both ways of loading pass through
 * its Begin, which collects the callbacks; when the engine reports a scene as loaded, OnLoaded
 * updates the state, runs the callbacks that are due and raises the loaded event.
 */
#include "shell/scenes/SceneHelper.h"

#include "core/di/ProjectContext.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/object/Object.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::shell {

engine::Event<ProjectScenes> SceneHelper::OnSceneLoadingEvent, SceneHelper::OnSceneLoadedEvent;

namespace {

// A scene is recognized by its name but loaded by the number of its enumerator, so the enumeration
// has to fit the engine's scenes in both. A name that matches no enumerator counts as Gdpr.
ProjectScenes Named(const engine::Scene& scene) {
    return engine::enumValue<ProjectScenes>(scene.name()).value_or(ProjectScenes::Gdpr);
}

engine::Ref<ui::WindowsManager> Windows() {
    engine::Ref<ui::WindowsManager> windows;
    core::ProjectContext::TryGetInstance(windows);
    return windows;
}

/// A component, so that it ends with the application.
class Loads : public engine::Component {
public:
    // Made on first use, so Current starts as the scene that is in place at that moment.
    static Loads& Instance() {
        static engine::Ref<Loads> instance;
        if (!instance) {
            auto& object = engine::Object::create("SceneHelper");
            object.keepAcrossScenes();
            instance = &object.add<Loads>();
        }
        return *instance;
    }

    /// False when that scene is on its way already.
    bool Begin(ProjectScenes scene, std::function<void()> completed) {
        // A request for another scene drops the callbacks of the one it overtakes. A repeated
        // request only adds its callback: two for Menu in a row give one load and two callbacks.
        const bool isNew = Loading != scene;
        if (isNew) _completed.clear();
        if (completed) _completed.push_back(std::move(completed));
        if (!isNew) return false;
        if (const auto windows = Windows()) windows->Unload();
        Loading = scene;
        SceneHelper::OnSceneLoadingEvent.raise(scene);
        return true;
    }

    ProjectScenes Current = Named(engine::app().scenes().current()), Previous = ProjectScenes::Gdpr;
    std::optional<ProjectScenes> Loading;

protected:
    void onCreated() override { engine::app().scenes().onLoaded.subscribe(this, &Loads::OnLoaded); }

private:
    void OnLoaded(engine::Scene& scene) {
        const ProjectScenes loaded = Named(scene);
        // Both change before the callbacks run, so that these already see the new scene as the
        // current one.
        Previous = std::exchange(Current, loaded);
        // A scene that was overtaken still arrives, but the callbacks wait for the one they were given with.
        if (Loading.value_or(loaded) == loaded) {
            // Cleared first, and the list is swapped out below, so that a callback can request the
            // next scene without disturbing the loop or losing its own callback.
            Loading.reset();
            for (const auto& completed : std::exchange(_completed, {})) engine::guarded(completed);
        }
        SceneHelper::OnSceneLoadedEvent.raise(Current);
    }

    std::vector<std::function<void()>> _completed;
};

}  // namespace

void SceneHelper::LoadScene(ProjectScenes scene, std::function<void()> completed) {
    // Behind a scene that is still on its way, or that one would arrive last and stay.
    if (IsSceneLoading()) return LoadSceneAsync(scene, std::move(completed));
    if (Loads::Instance().Begin(scene, std::move(completed))) engine::app().scenes().load(static_cast<int>(scene));
}

void SceneHelper::LoadSceneAsync(ProjectScenes scene, std::function<void()> completed) {
    if (Loads::Instance().Begin(scene, std::move(completed))) engine::app().scenes().loadLater(static_cast<int>(scene));
}

ProjectScenes SceneHelper::CurrentScene() {
    return Loads::Instance().Current;
}
ProjectScenes SceneHelper::PreviousScene() {
    return Loads::Instance().Previous;
}
std::optional<ProjectScenes> SceneHelper::LoadingScene() {
    return Loads::Instance().Loading;
}

// Null when there is no window manager, as well as when the manager has no top window.
ui::IWindowController* SceneHelper::TopWindow() {
    const auto windows = Windows();
    return windows ? windows->GetTop() : nullptr;
}

}  // namespace quillora::shell
