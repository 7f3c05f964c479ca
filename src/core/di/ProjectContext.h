#pragma once

#include "core/di/Context.h"
#include "core/di/Dependencies.h"
#include "core/log/Tag.h"
#include "engine/assets/Asset.h"
#include "engine/object/Component.h"

namespace quillora::core {

/// A group of services that binds itself when the types it depends on are ready. It is a settings record that a
/// project or scene context lists.
class ScriptableContext : public engine::Settings, public Dependent {
public:
    ~ScriptableContext() override;
    void Initialize();
    bool IsInitialized() const { return _initState == InitState::Initialized; }
    virtual void Unload();

protected:
    /// Binds the services.
    virtual void InitContainer() = 0;
    ContextBase& Container() { return _context; }

private:
    enum class InitState { None, Started, Initialized, Unloaded };

    void Finish();

    ContextBase _context;
    InitState _initState = InitState::None;
    std::shared_ptr<DependencyResolver> _dependencyResolver;

    REFLECT(ScriptableContext, (engine::Settings))
};

/// A context that stands in a scene and owns a container and further groups of services.
class MonoContextBase : public engine::Component {
public:
    bool IsInitialized() const { return _container.IsInitialized(); }
    bool IsUnloaded() const { return _container.IsUnloaded(); }
    virtual void Unload();
    /// From the own container only.
    virtual Instance GetInstanceOfType(Type type);
    virtual bool TryGetInstanceOfType(Type type, Instance& found);

protected:
    /// Binds the services.
    virtual void InitContainer() = 0;
    void Initialize();
    ContextBase& Container() { return _container; }

private:
    void RequireInitialized() const;

    std::vector<engine::Ref<ScriptableContext>> _scriptableContexts;
    ContextBase _container;

    REFLECT(MonoContextBase, (engine::Component), _scriptableContexts)
};

/// The app-wide services, and the way to find every service there is. Exactly one exists; it is taken from the scene,
/// or made from the template "ProjectContext" when a service is first asked for.
class ProjectContext : public MonoContextBase {
public:
    static inline const log::Tag Tag{"[context]"};

    /// None when no context has it.
    template <class T>
    static engine::Ref<T> GetInstance() {
        return GetInstance(&engine::typeOf<T>()).template As<T>();
    }
    static Instance GetInstance(Type type);
    /// Without making the project context.
    template <class T>
    static bool TryGetInstance(engine::Ref<T>& found) {
        Instance instance;
        GetGlobalContext().TryGetInstanceOfType(&engine::typeOf<T>(), instance);
        found = instance.As<T>();
        return static_cast<bool>(found);
    }

    /// Calls once, when all services that the function's parameters name are bound and, unless `onlyBind`, ready:
    /// `ProjectContext::AddCallback([](GameController& game) { ... })`. That may be at once.
    template <class F>
    static std::shared_ptr<IStoppable> AddCallback(F callback, bool onlyBind = false) {
        EnsureExists();
        return CallWhenReady(GetGlobalContext(), std::move(callback), onlyBind);
    }

    static void RegisterContext(IContext& context);
    static bool UnregisterContext(IContext& context) { return GetGlobalContext().UnregisterContext(context); }
    static bool IsContextRegistered(const IContext& context) { return GetGlobalContext().IsContextRegistered(context); }
    static GlobalContext& GetGlobalContext();
    static bool IsProjectContext();

protected:
    void onCreated() override;
    /// A minute after the first scene, names in one log line whatever still waits for a service.
    void onStarted() override;
    void onDestroyed() override;

private:
    static void EnsureExists();
    void ClaimRole();

    static engine::Ref<ProjectContext> _Claimed;

    REFLECT(ProjectContext, (MonoContextBase))
};

/// The services of one scene. They unload when the scene is left.
class SceneContext : public MonoContextBase {
protected:
    void onCreated() override;
    /// An override calls this at its end.
    void onDestroyed() override;

private:
    REFLECT(SceneContext, (MonoContextBase))
};

}  // namespace quillora::core
