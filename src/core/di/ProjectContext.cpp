/*
 * Starts and ends groups of services and makes them findable through one global context. The first
 * lookup or registration claims a project context from the scene or makes one from a template. Its
 * container is registered and initialized, then its listed groups start, each binding its services
 * once the types it depends on are ready. A scene context adds its own container for as long as it
 * lives. Unloading runs the other way, and the end of the project context also calls off the
 * remaining waits.
 */
#include "core/di/ProjectContext.h"

#include "core/di/Exceptions.h"
#include "core/di/Waits.h"
#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/base/Log.h"
#include "engine/motion/Routine.h"
#include "engine/object/Object.h"

namespace quillora::core {

ScriptableContext::~ScriptableContext() {
    // The resolver's callback holds a bare this, and the list of waits can keep the resolver alive
    // longer than this object.
    if (_dependencyResolver) _dependencyResolver->Stop();
    ProjectContext::UnregisterContext(_context);
}

void ScriptableContext::Initialize() {
    if (_initState != InitState::None) throw VMultipleInitializationException(engine::typeOf(*this).fullName());
    _initState = InitState::Started;
    _dependencyResolver =
        DependencyResolver::Create(engine::typeOf(*this).shortName(), [this](const auto&) { Finish(); });
    for (const Type type : Dependencies()) _dependencyResolver->AddDependency(type);
    _dependencyResolver->Start();
}

// Runs inside Initialize when nothing is missing, otherwise from the event that brings the last
// dependency.
void ScriptableContext::Finish() {
    InitContainer();
    ProjectContext::RegisterContext(_context);
    _context.Initialize();
    _initState = InitState::Initialized;
}

void ScriptableContext::Unload() {
    if (_initState != InitState::Initialized) return;
    _initState = InitState::Unloaded;
    _dependencyResolver->Stop();
    _context.Unload();
}

void MonoContextBase::Initialize() {
    if (_container.IsInitialized()) return;
    InitContainer();
    _container.Initialize();
    // Loops over a copy, as Unload clears the member and could do so while a context initializes.
    const auto contexts = _scriptableContexts;
    for (const auto& context : contexts)
        if (context) context->Initialize();
}

void MonoContextBase::Unload() {
    // The last listed goes first: with three groups the index runs 2, 1, 0, and the own container
    // follows.
    for (std::size_t i = _scriptableContexts.size(); i-- > 0;)
        if (_scriptableContexts[i]) _scriptableContexts[i]->Unload();
    _scriptableContexts.clear();
    _container.Unload();
}

void MonoContextBase::RequireInitialized() const {
    if (!IsInitialized()) throw VNotInitializedException(engine::typeOf(*this).shortName());
}

Instance MonoContextBase::GetInstanceOfType(Type type) {
    RequireInitialized();
    return _container.GetInstanceOfType(type);
}

bool MonoContextBase::TryGetInstanceOfType(Type type, Instance& found) {
    RequireInitialized();
    return _container.TryGetInstanceOfType(type, found);
}

engine::Ref<ProjectContext> ProjectContext::_Claimed;

GlobalContext& ProjectContext::GetGlobalContext() {
    static GlobalContext context;
    return context;
}

bool ProjectContext::IsProjectContext() {
    return _Claimed && GetGlobalContext().ContextCount() > 0;
}

Instance ProjectContext::GetInstance(Type type) {
    EnsureExists();
    return GetGlobalContext().GetInstanceOfType(type);
}

void ProjectContext::RegisterContext(IContext& context) {
    if (IsContextRegistered(context)) throw VMultipleContextException(engine::typeOf(context).shortName());
    EnsureExists();
    GetGlobalContext().RegisterContext(context);
}

/// Lives from the end of a project context to the end of its application. Whoever asks for a service meanwhile finds
/// none, and must not start them all again.
static std::weak_ptr<const bool> windingDown;

void ProjectContext::EnsureExists() {
    if (_Claimed || !windingDown.expired()) return;
    for (const auto& root : engine::app().scenes().current().roots())
        if (auto* context = root->getInChildren<ProjectContext>()) return context->ClaimRole();
    engine::app().assets().get<engine::Template>("ProjectContext").instantiate<ProjectContext>();
}

void ProjectContext::ClaimRole() {
    // EnsureExists and onCreated may both claim for the same object, and the second claim then
    // just returns. Any other object is surplus and is destroyed.
    if (_Claimed) {
        if (_Claimed != this) object().destroy();
        return;
    }
    // Set before Initialize, so that lookups made during it do not send EnsureExists to search for
    // or create a project context again.
    _Claimed = this;
    GetGlobalContext().RegisterContext(Container());
    Initialize();
    object().keepAcrossScenes();
}

void ProjectContext::onCreated() {
    ClaimRole();
}

void ProjectContext::onStarted() {
    start([]() -> engine::Routine {
        constexpr float Patience = 60;  // seconds
        // The player may take any time to answer the request for consent, on which the first scene waits.
        co_await engine::until([] { return engine::app().scenes().current().index() != 0; });
        co_await engine::realSeconds(Patience);
        const auto waits = DependencyResolver::WhoWaits();
        if (!waits.empty())
            engine::Log::warning(fmt::format("Some services have not started: {}", fmt::join(waits, "; ")));
    });
}

// Only when the application ends, as the object survives scene loads.
void ProjectContext::onDestroyed() {
    // A surplus context that ClaimRole destroyed must not unload the services of the one in use.
    if (_Claimed != this) return;
    const auto keptByTheApplication = std::make_shared<const bool>();
    // The handler does nothing but own the flag, so windingDown expires once the application's
    // event lets go of it.
    engine::app().onQuitting.subscribe([keptByTheApplication] {});
    windingDown = keptByTheApplication;
    Unload();
    UnregisterContext(Container());
    StopAllWaits();
    _Claimed = nullptr;
}

void SceneContext::onCreated() {
    // Registering goes through EnsureExists, so a missing project context is set up before the
    // scene's services initialize.
    ProjectContext::RegisterContext(Container());
    Initialize();
}

void SceneContext::onDestroyed() {
    Unload();
    ProjectContext::UnregisterContext(Container());
}

}  // namespace quillora::core
