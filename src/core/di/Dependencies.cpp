#include "core/di/Dependencies.h"

#include "core/di/Exceptions.h"
#include "core/di/ProjectContext.h"
#include "core/di/Waits.h"

namespace quillora::core {

namespace {

/// Owns what waits, as the events that will wake it must not.
template <class T>
std::vector<std::shared_ptr<T>>& waiting() {
    static std::vector<std::shared_ptr<T>> list;
    return list;
}
template <class T>
std::shared_ptr<T> keep(std::shared_ptr<T> wait) {
    return waiting<T>().emplace_back(std::move(wait));
}
template <class T>
std::shared_ptr<T> drop(T* wait) {
    auto& list = waiting<T>();
    const auto place = std::find_if(list.begin(), list.end(), [&](const auto& other) { return other.get() == wait; });
    if (place == list.end()) return nullptr;
    std::shared_ptr<T> kept = std::move(*place);
    list.erase(place);
    return kept;
}

}  // namespace

void StopAllWaits() {
    for (const auto& resolver : std::exchange(waiting<DependencyResolver>(), {})) resolver->Stop();
    for (const auto& callback : std::exchange(waiting<ContextCallback>(), {})) callback->Stop();
}

std::shared_ptr<ContextCallback> ContextCallback::Start(IContext& context, Type type, Ready ready, bool onlyBind) {
    const auto wait =
        keep(std::shared_ptr<ContextCallback>(new ContextCallback(context, type, std::move(ready), onlyBind)));
    wait->Resolve();
    return wait;
}

std::shared_ptr<ContextCallback> ContextCallback::Start(const Instance& object, Ready ready) {
    const auto wait = keep(std::shared_ptr<ContextCallback>(
        new ContextCallback(ProjectContext::GetGlobalContext(), &object.type(), std::move(ready), false)));
    wait->Found(object);
    return wait;
}

void ContextCallback::Resolve() {
    Instance object;
    if (_context.TryGetInstanceOfType(_type, object)) return Found(object);
    _waiting = _context.TypeBound().subscribe([self = weak_from_this()](Type bound) {
        const auto wait = self.lock();
        if (!wait || !wait->_ready || bound != wait->_type) return;
        // A lazy binding may still have nothing to give; then the next announcement counts.
        if (const Instance found = wait->_context.GetInstanceOfType(bound)) {
            wait->_waiting.end();
            wait->Found(found);
        }
    });
}

void ContextCallback::Found(const Instance& object) {
    const auto service = object.As<IVInitialize>();
    if (_onlyBind || !service || service->IsInitialized()) return Finish(object);
    // The service holds this handler, which therefore must not hold the service.
    const Instance borrowed = Instance::borrowed(*object.As<engine::Tracked>());
    _waiting = service->Initialized().subscribe([self = weak_from_this(), borrowed](IVInitialize&) {
        const auto wait = self.lock();
        if (!wait || !wait->_ready) return;
        wait->_waiting.end();
        wait->Finish(borrowed);
    });
}

void ContextCallback::Finish(const Instance& object) {
    const auto self = drop(this);
    if (const auto ready = std::exchange(_ready, nullptr)) ready(object);
}

void ContextCallback::Stop() {
    _waiting.end();
    _ready = nullptr;
    drop(this);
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
    _pending.push_back(std::make_shared<Handler>(
        Handler{type, context ? context : &ProjectContext::GetGlobalContext(), onlyBind, {}, nullptr}));
    return *this;
}

DependencyResolver& DependencyResolver::AddDependency(Instance object) {
    if (!object) throw std::invalid_argument("dependency");
    _pending.push_back(std::make_shared<Handler>(Handler{&object.type(), nullptr, false, object, nullptr}));
    return *this;
}

void DependencyResolver::Start() {
    if (_pending.empty()) {
        if (const auto allComplete = std::exchange(_allComplete, nullptr)) allComplete();
        return;
    }
    const auto self = keep(shared_from_this());
    // From the end, as one that is there already leaves the list inside its own start.
    for (std::size_t i = _pending.size(); i-- > 0;) {
        if (i >= _pending.size()) continue;
        const auto handler = _pending[i];
        const auto completed = [resolver = weak_from_this(), waiting = std::weak_ptr(handler)](const Instance& object) {
            if (const auto alive = resolver.lock()) alive->Completed(waiting.lock(), object);
        };
        handler->wait = handler->object
                            ? ContextCallback::Start(handler->object, completed)
                            : ContextCallback::Start(*handler->context, handler->type, completed, handler->onlyBind);
    }
}

void DependencyResolver::Completed(const std::shared_ptr<Handler>& handler, const Instance& object) {
    std::erase(_pending, handler);
    _complete.push_back(handler);
    handler->found = object.As<engine::Tracked>();
    if (_oneComplete) _oneComplete(object);
    if (!_pending.empty()) return;
    const auto self = drop(this);
    std::copy_if(_complete.begin(), _complete.end(), std::back_inserter(_pending),
                 [](const auto& one) { return one->IsGone(); });
    std::erase_if(_complete, [](const auto& one) { return one->IsGone(); });
    if (!_pending.empty()) return Start();
    if (const auto allComplete = std::exchange(_allComplete, nullptr)) allComplete();
}

void DependencyResolver::Stop() {
    for (const auto& handler : _pending)
        if (handler->wait) handler->wait->Stop();
    _allComplete = nullptr;
    _oneComplete = nullptr;
    drop(this);
}

std::vector<std::string> DependencyResolver::WhoWaits() {
    std::vector<std::string> lines;
    for (const auto& resolver : waiting<DependencyResolver>()) {
        std::string types;
        for (const auto& handler : resolver->_pending)
            types += (types.empty() ? "" : ", ") + handler->type->shortName();
        lines.push_back(resolver->_waiter + " waits for " + types);
    }
    return lines;
}

}  // namespace quillora::core
