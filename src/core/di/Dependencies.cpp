/*
 * Collects objects from the service container and calls back when all are there at the same time.
 * While something is missing, Start lists the resolver as waiting and asks each handler for its
 * object. A handler answers through Resolved, at once or from an event; the last answer runs Start
 * again, which completes or asks anew for what has gone. The list owns the resolvers and the
 * handlers' callbacks hold them weakly, until Complete or Stop takes them off it.
 */
#include "core/di/Dependencies.h"

#include <ranges>

#include "core/di/Exceptions.h"
#include "core/di/ProjectContext.h"
#include "core/di/Waits.h"

namespace quillora::core {

namespace {

/// Owns what waits, as the events that will wake it must not.
std::vector<std::shared_ptr<DependencyResolver>> waiting;

bool isWaiting(const std::shared_ptr<DependencyResolver>& resolver) {
    return std::find(waiting.begin(), waiting.end(), resolver) != waiting.end();
}

/// Waits until an object is ready.
class ObjectDependency : public engine::Tracked, public IDependencyHandler {
public:
    core::Type Type() const override { return _type; }
    void Stop() override {
        _waiting.end();
        _resolved = nullptr;
    }

protected:
    explicit ObjectDependency(core::Type type) : _type(type) {}

    // Finishes at once when readiness does not matter, when the object has no IVInitialize to wait
    // on, or when it is already initialized. Otherwise its Initialized event finishes the wait.
    void Found(const Instance& object, bool isReady) {
        const auto service = object.As<IVInitialize>();
        if (isReady || !service || service->IsInitialized()) return Finish(object);
        // The service holds this handler, which therefore must not hold the service.
        _waiting = service->Initialized().subscribe(
            this, [this, borrowed = object.WithoutOwner()](IVInitialize&) { Finish(borrowed); });
    }

    Resolved _resolved;
    // Serves both stages of a wait in turn: first for the binding, then for the object's
    // Initialized event.
    engine::Subscription _waiting;

private:
    // Takes the callback out before calling it, so that it runs at most once per Resolve, and a
    // new Resolve made from inside it can store the next one.
    void Finish(const Instance& object) {
        _waiting.end();
        if (const auto resolved = std::exchange(_resolved, nullptr)) resolved(object);
    }

    core::Type _type;
};

/// Waits until a type is bound in a context and, unless `onlyBind`, its object is ready.
class ContextDependency : public ObjectDependency {
public:
    ContextDependency(IContext& context, core::Type type, bool onlyBind)
        : ObjectDependency(type), _context(context), _onlyBind(onlyBind) {}

    void Resolve(Resolved resolved) override {
        _resolved = std::move(resolved);
        Instance object;
        if (_context.TryGetInstanceOfType(Type(), object)) return Found(object, _onlyBind);
        _waiting = _context.TypeBound().subscribe(this, [this](core::Type bound) {
            if (!_resolved || bound != Type()) return;
            // A lazy binding may still have nothing to give; then the next announcement counts.
            if (const Instance found = _context.GetInstanceOfType(bound)) {
                // Ended before Found, which may put a subscription to Initialized into the same
                // field; ending it afterwards would cancel that one.
                _waiting.end();
                Found(found, _onlyBind);
            }
        });
    }

private:
    IContext& _context;
    bool _onlyBind;
};

/// Waits until a given object is ready.
class VInitializeDependency : public ObjectDependency {
public:
    VInitializeDependency(Instance dependency, core::Type type)
        : ObjectDependency(type), _dependency(std::move(dependency)) {}

    void Resolve(Resolved resolved) override {
        _resolved = std::move(resolved);
        Found(_dependency, false);
    }

private:
    Instance _dependency;
};

}  // namespace

void StopAllWaits() {
    // The list is emptied before the loop, because each Stop erases from it and would invalidate
    // an iteration over it.
    for (const auto& resolver : std::exchange(waiting, {})) resolver->Stop();
}

std::shared_ptr<DependencyResolver> DependencyResolver::Create(std::string waiter, AllComplete allComplete,
                                                               OneComplete oneComplete) {
    std::shared_ptr<DependencyResolver> resolver(new DependencyResolver(std::move(waiter)));
    resolver->_allComplete = std::move(allComplete);
    resolver->_oneComplete = std::move(oneComplete);
    return resolver;
}

DependencyResolver::~DependencyResolver() = default;

DependencyResolver& DependencyResolver::AddDependency(Type type, IContext* context, bool onlyBind) {
    if (!type) throw std::invalid_argument("type");
    return AddDependency(
        std::make_unique<ContextDependency>(context ? *context : ProjectContext::GetGlobalContext(), type, onlyBind));
}

DependencyResolver& DependencyResolver::AddDependency(Instance object, Type type) {
    if (!object) throw std::invalid_argument("dependency");
    if (!type) throw std::invalid_argument("type");
    if (!object.Is(type))
        throw std::invalid_argument(object.type().fullName() + " is not an instance of type: " + type->fullName());
    return AddDependency(std::make_unique<VInitializeDependency>(std::move(object), type));
}

DependencyResolver& DependencyResolver::AddDependency(std::unique_ptr<IDependencyHandler> dependency) {
    if (!dependency) throw VDependencyException("dependency is null");
    _dependencies.push_back(std::make_shared<Dependency>(Dependency{std::move(dependency), {}}));
    return *this;
}

void DependencyResolver::Start() {
    // Keeps the resolver alive to the end of this call, since Stop or Complete may take away the
    // list's reference meanwhile.
    const auto self = shared_from_this();
    std::vector<std::shared_ptr<Dependency>> missing;
    // An object that was found but has since gone also tests false, so it counts as missing again.
    std::copy_if(_dependencies.begin(), _dependencies.end(), std::back_inserter(missing),
                 [](const auto& dependency) { return !dependency->found; });
    if (missing.empty()) return Complete();
    if (!isWaiting(self)) waiting.push_back(self);
    // Every flag is set before the first Resolve, which may answer at once. With A and B missing
    // and flags set one by one, an answer for B would find nothing else asked for and start over
    // before A was asked.
    for (const auto& dependency : missing) dependency->isAskedFor = true;
    for (const auto& dependency : missing | std::views::reverse) {
        if (!dependency->isAskedFor) return;  // stopped meanwhile
        // The resolver owns the handler and the handler keeps this callback, so strong pointers
        // here would form a cycle.
        dependency->handler->Resolve(
            [resolver = weak_from_this(), asked = std::weak_ptr(dependency)](const auto& found) {
                if (const auto alive = resolver.lock()) alive->Resolved(*asked.lock(), found);
            });
    }
}

void DependencyResolver::Resolved(Dependency& dependency, const Instance& found) {
    // Drops an answer that comes after Stop, a second one to the same request, and an empty one,
    // which leaves the request open.
    if (!dependency.isAskedFor || !found) return;
    dependency.isAskedFor = false;
    dependency.found = found.WithoutOwner();
    // Called through a copy, because the callback may call Stop, which clears the member while it
    // runs.
    if (const auto oneComplete = _oneComplete) oneComplete(found);
    if (!isWaiting(shared_from_this())) return;  // stopped meanwhile
    // What has gone meanwhile is asked for again.
    if (std::none_of(_dependencies.begin(), _dependencies.end(), [](const auto& one) { return one->isAskedFor; }))
        Start();
}

void DependencyResolver::Complete() {
    std::erase(waiting, shared_from_this());
    std::vector<Instance> found;
    for (const auto& dependency : _dependencies) found.push_back(dependency->found);
    if (const auto allComplete = std::exchange(_allComplete, nullptr)) allComplete(found);
}

void DependencyResolver::Stop() {
    for (const auto& dependency : _dependencies)
        if (std::exchange(dependency->isAskedFor, false)) dependency->handler->Stop();
    _allComplete = nullptr;
    _oneComplete = nullptr;
    // Comes last, as it may drop the final reference to this resolver.
    std::erase(waiting, shared_from_this());
}

std::vector<std::string> DependencyResolver::WhoWaits() {
    std::vector<std::string> lines;
    for (const auto& resolver : waiting) {
        std::string types;
        for (const auto& dependency : resolver->_dependencies)
            if (!dependency->found) types += (types.empty() ? "" : ", ") + dependency->handler->Type()->shortName();
        lines.push_back(resolver->_waiter + " waits for " + types);
    }
    return lines;
}

}  // namespace quillora::core
