#pragma once

#include <functional>
#include <memory>
#include <string>
#include <tuple>
#include <vector>

#include "core/di/Context.h"

namespace quillora::core {

/// One thing that a `DependencyResolver` waits for.
class IDependencyHandler : public IStoppable {
public:
    using Resolved = std::function<void(const Instance&)>;

    /// Calls once, when the thing is there; that may be at once. One that goes before all others are there is asked for
    /// again.
    virtual void Resolve(Resolved resolved) = 0;
    /// For reports.
    virtual core::Type Type() const = 0;
};

/// Waits for several things and reports when all are there. It goes on when its handle is dropped, and keeps nothing
/// alive of what it has found.
class DependencyResolver : public IStoppable, public std::enable_shared_from_this<DependencyResolver> {
public:
    /// Gets what was found, in the order in which it was added.
    using AllComplete = std::function<void(const std::vector<Instance>& found)>;
    using OneComplete = std::function<void(const Instance&)>;

    /// `waiter` names who waits, for reports.
    static std::shared_ptr<DependencyResolver> Create(std::string waiter, AllComplete allComplete,
                                                      OneComplete oneComplete = {});
    ~DependencyResolver() override;

    /// What is bound under `type`, on the global context unless another is given. Unless `onlyBind`, it must be ready.
    DependencyResolver& AddDependency(Type type, IContext* context = nullptr, bool onlyBind = false);
    /// One given object, bound or not, which must be ready.
    DependencyResolver& AddDependency(Instance object) {
        return AddDependency(object, object ? &object.type() : nullptr);
    }
    /// Named as `type` in reports.
    DependencyResolver& AddDependency(Instance object, Type type);
    DependencyResolver& AddDependency(std::unique_ptr<IDependencyHandler> dependency);
    void Start();
    void Stop() override;

    /// A line for each waiter that still waits, such as "Awards waits for IConfigController, LocalStorage".
    static std::vector<std::string> WhoWaits();

private:
    struct Dependency {
        std::unique_ptr<IDependencyHandler> handler;
        Instance found;
        bool isAskedFor = false;
    };
    explicit DependencyResolver(std::string waiter) : _waiter(std::move(waiter)) {}
    void Resolved(Dependency& dependency, const Instance& found);
    void Complete();

    std::string _waiter;
    AllComplete _allComplete;
    OneComplete _oneComplete;
    std::vector<std::shared_ptr<Dependency>> _dependencies;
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
        const auto call = [callback = std::move(callback)](const std::vector<Instance>& found) mutable {
            [&]<std::size_t... I>(std::index_sequence<I...>) {
                callback(*found[I].template As<T>()...);
            }(std::index_sequence_for<T...>());
        };
        const auto resolver = DependencyResolver::Create("a callback", call);
        (resolver->AddDependency(&engine::typeOf<T>(), &context, onlyBind), ...);
        resolver->Start();
        return resolver;
    }(std::type_identity<typename detail::Parameters<F>::Types>());
}

}  // namespace quillora::core
