#pragma once

#include <functional>
#include <memory>
#include <string>
#include <tuple>
#include <vector>

#include "core/di/Context.h"

namespace quillora::core {

/// Waits until a type is bound in a context and, unless `onlyBind`, its object is ready; then calls once with it. The
/// wait goes on when its handle is dropped.
class ContextCallback : public IStoppable, public std::enable_shared_from_this<ContextCallback> {
public:
    using Ready = std::function<void(const Instance&)>;

    static std::shared_ptr<ContextCallback> Start(IContext& context, Type type, Ready ready, bool onlyBind);
    /// For an object that is there already and may not be ready.
    static std::shared_ptr<ContextCallback> Start(const Instance& object, Ready ready);
    void Stop() override;

private:
    ContextCallback(IContext& context, Type type, Ready ready, bool onlyBind)
        : _context(context), _type(type), _ready(std::move(ready)), _onlyBind(onlyBind) {}
    void Resolve();
    void Found(const Instance& object);
    void Finish(const Instance& object);

    IContext& _context;
    Type _type;
    Ready _ready;
    bool _onlyBind;
    engine::Subscription _waiting;
};

/// Waits for several things and reports when all are there. One that goes while the others come is waited for again.
class DependencyResolver : public IStoppable, public std::enable_shared_from_this<DependencyResolver> {
public:
    using AllComplete = std::function<void()>;
    using OneComplete = std::function<void(const Instance&)>;

    /// `waiter` names who waits, for reports.
    static std::shared_ptr<DependencyResolver> Create(std::string waiter, AllComplete allComplete,
                                                      OneComplete oneComplete = {});
    ~DependencyResolver() override;

    /// On the global context unless another is given.
    DependencyResolver& AddDependency(Type type, IContext* context = nullptr, bool onlyBind = false);
    /// One given object, bound or not.
    DependencyResolver& AddDependency(Instance object);
    void Start();
    void Stop() override;

    /// A line for each waiter that still waits, such as "Awards waits for IConfigController, LocalStorage".
    static std::vector<std::string> WhoWaits();

private:
    struct Handler {
        Type type;
        IContext* context;
        bool onlyBind;
        Instance object;  ///< when it is given and not looked up
        std::shared_ptr<IStoppable> wait;
        engine::Ref<engine::Tracked> found;

        bool IsGone() const { return context && !found; }
    };
    explicit DependencyResolver(std::string waiter) : _waiter(std::move(waiter)) {}
    void Completed(const std::shared_ptr<Handler>& handler, const Instance& object);

    std::string _waiter;
    AllComplete _allComplete;
    OneComplete _oneComplete;
    std::vector<std::shared_ptr<Handler>> _pending, _complete;
};

namespace detail {
template <class F>
struct Parameters : Parameters<decltype(&F::operator())> {};
template <class C, class... A>
struct Parameters<void (C::*)(A...) const> {
    using Types = std::tuple<std::remove_cvref_t<A>...>;
};
template <class C, class... A>
struct Parameters<void (C::*)(A...)> {
    using Types = std::tuple<std::remove_cvref_t<A>...>;
};
}  // namespace detail

/// Calls a function once when the services that its parameters name are there: `[](GameController& game, IClock& clock)
/// {}`.
template <class F>
std::shared_ptr<IStoppable> CallWhenReady(IContext& context, F callback, bool onlyBind) {
    return [&]<class... T>(std::type_identity<std::tuple<T...>>) -> std::shared_ptr<IStoppable> {
        auto resolver = DependencyResolver::Create("a callback", [callback, &context]() mutable {
            callback(*context.GetInstanceOfType(&engine::typeOf<T>()).template As<T>()...);
        });
        (resolver->AddDependency(&engine::typeOf<T>(), &context, onlyBind), ...);
        resolver->Start();
        return resolver;
    }(std::type_identity<typename detail::Parameters<F>::Types>());
}

}  // namespace quillora::core
