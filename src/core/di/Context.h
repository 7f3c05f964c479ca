#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/di/Initialize.h"
#include "core/di/Instance.h"
#include "engine/base/Event.h"

namespace quillora::core {

/// Pending work that can be called off.
class IStoppable {
public:
    virtual ~IStoppable() = default;
    virtual void Stop() = 0;
};

/// Where services are found by the type they were bound under.
class IContext {
public:
    virtual ~IContext() = default;
    virtual engine::Event<IVInitialize&>& ObjectInitialized() = 0;
    virtual engine::Event<Type>& TypeBound() = 0;
    virtual std::vector<Type> GetBoundTypes() const = 0;
    virtual Instance GetInstanceOfType(Type type) = 0;
    virtual bool TryGetInstanceOfType(Type type, Instance& found) = 0;
};

class IOpenContext : public IContext {
public:
    virtual void Bind(Type type, Instance object) = 0;
};

/// Adds further types to a binding.
class IContextBinding : public IStoppable {
public:
    virtual IContextBinding& As(Type type) = 0;
    template <class T>
    IContextBinding& As() {
        return As(&engine::typeOf<T>());
    }
};

/// Binds an object that is there already: under its own class at once, under further ones by `As`.
class ContextBinding : public IContextBinding {
public:
    ContextBinding(IOpenContext& context, Instance object);
    using IContextBinding::As;
    IContextBinding& As(Type type) override;
    void Stop() override {}

private:
    IOpenContext& _context;
    Instance _target;
};

/// The service container: at most one object for each type. Bind everything, then `Initialize` once; what is bound
/// later starts at once. Lookups work from the beginning.
class ContextBase : public engine::Tracked, public IOpenContext, public IVUnload, public IVInitialize {
public:
    ~ContextBase() override;

    template <class T>
    void Bind(std::shared_ptr<T> object) {
        Add(&engine::typeOf<T>(), std::move(object), true);
    }
    /// An object that belongs to a scene. Its type is free again when it is gone.
    template <class T>
    void Bind(T& object) {
        Add(&engine::typeOf<T>(), Instance::borrowed(object), true);
    }
    void Bind(Type type, Instance object) override;
    /// Under `T` and under its own class.
    template <class T>
    void BindWithImplementation(Instance object) {
        const Type own = object ? &object.type() : nullptr;
        Add(&engine::typeOf<T>(), object, true);
        if (own != &engine::typeOf<T>()) Add(own, object, true);
    }

    /// Made when first asked for. A factory that gives nothing is asked again the next time.
    template <class T>
    void BindLazy(std::function<std::shared_ptr<T>()> getInstance = [] { return std::make_shared<T>(); }) {
        if (!getInstance) throw std::invalid_argument("getInstance");
        AddLazy(&engine::typeOf<T>(), [getInstance] { return Instance(getInstance()); });
    }

    /// Made as `T(Ref<Arguments>...)` once every argument is bound somewhere; it need not be ready.
    template <class T, class... Arguments>
    IContextBinding& BindConstructed() {
        return Construct(&engine::typeOf<T>(), {&engine::typeOf<Arguments>()...},
                         [](const std::vector<Instance>& found) {
                             return [&]<std::size_t... I>(std::index_sequence<I...>) {
                                 return Instance(std::make_shared<T>(found[I].template As<Arguments>()...));
                             }(std::index_sequence_for<Arguments...>());
                         });
    }

    engine::Event<IVInitialize&>& ObjectInitialized() override { return _objectInitialized; }
    engine::Event<Type>& TypeBound() override { return _typeBound; }
    std::vector<Type> GetBoundTypes() const override;
    Instance GetInstanceOfType(Type type) override;
    bool TryGetInstanceOfType(Type type, Instance& found) override;

    bool IsInitialized() const override { return _isInitialized; }
    engine::Event<IVInitialize&>& Initialized() override { return _initialized; }
    void Initialize() override;
    bool IsUnloaded() const override { return _isUnloaded; }
    void Unload() override;

private:
    using Maker = std::function<Instance(const std::vector<Instance>&)>;
    using Factory = std::function<Instance()>;

    void Add(Type type, Instance object, bool announced);
    void AddLazy(Type type, Factory factory);
    IContextBinding& Construct(Type type, std::vector<Type> arguments, Maker make);
    void InitializeObject(const engine::Ref<IVInitialize>& object);
    Instance* Find(Type type);

    // In binding order, which is also the order of starting and unloading.
    std::vector<std::pair<Type, Instance>> _map;
    std::vector<std::pair<Type, Factory>> _lazy;
    std::vector<engine::Ref<IVInitialize>> _initializes;
    std::vector<engine::Ref<IVUnload>> _unloads;
    std::vector<std::shared_ptr<IStoppable>> _stoppables;
    bool _isInitialized = false, _isUnloaded = false;
    engine::Event<IVInitialize&> _initialized, _objectInitialized;
    engine::Event<Type> _typeBound;

    REFLECT(ContextBase, (engine::Tracked, IVUnload, IVInitialize))
};

/// All containers in the order they registered; the first that knows a type answers.
class GlobalContext : public IContext {
public:
    void RegisterContext(IContext& context);
    bool UnregisterContext(IContext& context);
    bool IsContextRegistered(const IContext& context) const;
    std::size_t ContextCount() const { return _contexts.size(); }

    engine::Event<IVInitialize&>& ObjectInitialized() override { return _objectInitialized; }
    engine::Event<Type>& TypeBound() override { return _typeBound; }
    std::vector<Type> GetBoundTypes() const override;
    Instance GetInstanceOfType(Type type) override;
    bool TryGetInstanceOfType(Type type, Instance& found) override;

private:
    struct Entry {
        IContext* context;
        engine::Subscription typeBound, objectInitialized;
    };
    std::vector<Entry> _contexts;
    engine::Event<IVInitialize&> _objectInitialized;
    engine::Event<Type> _typeBound;
};

}  // namespace quillora::core
