/*
 * Holds services by type, starts and unloads them, and joins several containers under one global
 * lookup. Binding ends in `Add`, which stores the object, announces its type and notes whether it
 * can be started or unloaded. `Initialize` starts what was noted; objects with dependencies wait
 * in a `DependencyResolver`, kept in `_stoppables` until `Unload` or the destructor calls it off.
 * Events and factories run outside code that may bind more in the middle of a method, which is why
 * lists are copied, swapped out or read by index.
 */
#include "core/di/Context.h"

#include "core/di/Dependencies.h"
#include "core/di/Exceptions.h"

namespace quillora::core {

namespace {

void requireInstance(const Instance& object, Type type) {
    if (!object.Is(type))
        throw std::invalid_argument(object.type().fullName() + " is not instanceOfType " + type->fullName());
}

/// Binds an object under several types once it has been made.
class ConstructorContextBinding : public IContextBinding {
public:
    ConstructorContextBinding(IOpenContext& context, Type type) : _context(context), _targetTypes{type} {}

    IContextBinding& As(Type type) override {
        if (_target)
            _context.Bind(type, _target);
        else
            _targetTypes.push_back(type);
        return *this;
    }
    void Stop() override {
        _resolver->Stop();
        _targetTypes.clear();
    }

    void Wait(std::shared_ptr<DependencyResolver> resolver) { _resolver = std::move(resolver); }
    void Made(Instance target) {
        _target = std::move(target);
        // Checks the types before binding the first, so a wrong one leaves none bound.
        for (const Type type : _targetTypes) requireInstance(_target, type);
        // Each type leaves the list before it is bound, since `Bind` raises an event whose
        // listeners may come back to this binding. Taken from the back, the object's own class
        // comes last.
        while (!_targetTypes.empty()) {
            const Type type = _targetTypes.back();
            _targetTypes.pop_back();
            _context.Bind(type, _target);
        }
    }

private:
    IOpenContext& _context;
    std::vector<Type> _targetTypes;
    Instance _target;
    std::shared_ptr<DependencyResolver> _resolver;
};

template <class List>
auto find(List& list, Type type) {
    return std::find_if(list.begin(), list.end(), [&](const auto& entry) { return entry.first == type; });
}

// An object bound under three types comes here three times, yet is started and unloaded once.
template <class T>
bool addOnce(std::vector<engine::Ref<T>>& list, const engine::Ref<T>& object) {
    if (std::find(list.begin(), list.end(), object) != list.end()) return false;
    list.push_back(object);
    return true;
}

}  // namespace

ContextBinding::ContextBinding(IOpenContext& context, Instance object) : _context(context), _target(std::move(object)) {
    _context.Bind(_target ? &_target.type() : nullptr, _target);
}

IContextBinding& ContextBinding::As(Type type) {
    requireInstance(_target, type);
    _context.Bind(type, _target);
    return *this;
}

ContextBase::~ContextBase() {
    // Stops waits that `Unload` has not reached, as it does nothing before `Initialize`. Their
    // callbacks point into this context.
    for (const auto& stoppable : _stoppables) stoppable->Stop();
}

void ContextBase::Bind(Type type, Instance object) {
    if (object && !object.Is(type)) throw std::invalid_argument("obj is not instance of type: " + type->fullName());
    Add(type, std::move(object), true);
}

void ContextBase::Add(Type type, Instance object, bool announced) {
    if (_isUnloaded) return;
    if (!object) throw std::invalid_argument("obj");
    // `_lazy` is not checked here, because a lazily made object is added while its factory still
    // stands there.
    if (Find(type)) throw VMultipleInstanceException(type->fullName());
    // Copied, not moved: the object is needed below, and a listener may grow `_map` meanwhile.
    _map.emplace_back(type, object);
    if (announced) _typeBound.raise(type);
    if (const auto unload = object.As<IVUnload>()) addOnce(_unloads, unload);
    if (const auto initialize = object.As<IVInitialize>())
        if (addOnce(_initializes, initialize) && _isInitialized) InitializeObject(initialize);
}

void ContextBase::AddLazy(Type type, Factory factory) {
    if (Find(type) || find(_lazy, type) != _lazy.end()) throw VMultipleInstanceException(type->fullName());
    _lazy.emplace_back(type, std::move(factory));
    _typeBound.raise(type);
}

IContextBinding& ContextBase::Construct(Type type, std::vector<Type> arguments, Maker make) {
    const auto binding = std::make_shared<ConstructorContextBinding>(*this, type);
    // The callback below takes a bare pointer, since the binding owns the resolver and the
    // resolver its callback; a shared one would close a ring that is never freed.
    _stoppables.push_back(binding);
    // The binding lives as long as this context, which stops the wait.
    const auto resolver = DependencyResolver::Create(
        type->fullName(),
        [binding = binding.get(), make = std::move(make)](const auto& found) { binding->Made(make(found)); });
    for (const Type argument : arguments) resolver->AddDependency(argument, nullptr, true);
    // Set before `Start`, which may find the arguments there and make the object at once; `Stop`
    // needs it too.
    binding->Wait(resolver);
    resolver->Start();
    return *binding;
}

// An object that has gone frees its type on the next lookup. The returned pointer holds only until
// `_map` changes.
Instance* ContextBase::Find(Type type) {
    const auto found = find(_map, type);
    if (found == _map.end()) return nullptr;
    if (found->second) return &found->second;
    _map.erase(found);
    return nullptr;
}

std::vector<Type> ContextBase::GetBoundTypes() const {
    std::vector<Type> types;
    for (const auto& entry : _map) types.push_back(entry.first);
    for (const auto& entry : _lazy) types.push_back(entry.first);
    return types;
}

Instance ContextBase::GetInstanceOfType(Type type) {
    Instance found;
    TryGetInstanceOfType(type, found);
    return found;
}

bool ContextBase::TryGetInstanceOfType(Type type, Instance& found) {
    found = {};
    if (_isUnloaded) return false;
    if (const Instance* bound = Find(type)) {
        found = *bound;
        return true;
    }
    const auto lazy = find(_lazy, type);
    if (lazy == _lazy.end()) return false;
    // Copied because the factory may add lazy types and so move the list it stands in.
    const Factory make = lazy->second;
    Instance made = make();
    if (!made) return false;
    // Unannounced, as `AddLazy` has raised the event already. In an initialized context this may
    // also start the object before the caller gets it.
    Add(type, made, false);
    found = std::move(made);
    return true;
}

void ContextBase::Initialize() {
    if (_isInitialized || _isUnloaded) return;
    _isInitialized = true;
    const auto objects = _initializes;  // what is bound meanwhile starts by itself
    for (const auto& object : objects)
        if (object) InitializeObject(object);
    // Says that the objects have been asked to start; some may still wait for their dependencies.
    _initialized.raise(*this);
}

void ContextBase::InitializeObject(const engine::Ref<IVInitialize>& object) {
    if (object->IsInitialized()) return _objectInitialized.raise(*object);
    // Subscribed first, because `Initialize` may finish before it returns.
    object->Initialized().subscribe(this, [this](IVInitialize& ready) { _objectInitialized.raise(ready); });

    const auto* dependent = dynamic_cast<const Dependent*>(object.get());
    if (!dependent || dependent->Dependencies().empty()) return object->Initialize();
    const auto resolver = DependencyResolver::Create(engine::typeOf(*object).shortName(), [object](const auto&) {
        if (object) object->Initialize();
    });
    for (const Type type : dependent->Dependencies()) resolver->AddDependency(type);
    _stoppables.push_back(resolver);
    resolver->Start();
}

void ContextBase::Unload() {
    if (!_isInitialized || _isUnloaded) return;
    const auto unloads = std::exchange(_unloads, {});
    for (const auto& object : unloads)
        if (object && !object->IsUnloaded()) object->Unload();
    for (const auto& stoppable : std::exchange(_stoppables, {})) stoppable->Stop();
    _initializes.clear();
    _lazy.clear();
    // Set last, so that objects can still look up others while they unload. From here on lookups
    // find nothing and `Add` ignores what it is given.
    _isUnloaded = true;
}

void GlobalContext::RegisterContext(IContext& context) {
    if (IsContextRegistered(context)) throw VMultipleContextException(engine::typeOf(context).shortName());
    _contexts.push_back(
        {&context, context.TypeBound().subscribe([this](Type type) { _typeBound.raise(type); }),
         context.ObjectInitialized().subscribe([this](IVInitialize& object) { _objectInitialized.raise(object); })});
    // Repeats the types bound before registration, once the context is in the list and listeners
    // can find them through it. Starts that have already happened are not repeated. The context is
    // held by a bare pointer, so it has to be unregistered before it goes.
    for (const Type type : context.GetBoundTypes()) _typeBound.raise(type);
}

bool GlobalContext::UnregisterContext(IContext& context) {
    const auto place =
        std::find_if(_contexts.begin(), _contexts.end(), [&](const Entry& entry) { return entry.context == &context; });
    if (place == _contexts.end()) return false;
    place->typeBound.end();
    place->objectInitialized.end();
    _contexts.erase(place);
    return true;
}

bool GlobalContext::IsContextRegistered(const IContext& context) const {
    return std::any_of(_contexts.begin(), _contexts.end(),
                       [&](const Entry& entry) { return entry.context == &context; });
}

// A type bound in two contexts appears twice.
std::vector<Type> GlobalContext::GetBoundTypes() const {
    std::vector<Type> types;
    for (const Entry& entry : _contexts)
        for (const Type type : entry.context->GetBoundTypes()) types.push_back(type);
    return types;
}

Instance GlobalContext::GetInstanceOfType(Type type) {
    Instance found;
    TryGetInstanceOfType(type, found);
    return found;
}

bool GlobalContext::TryGetInstanceOfType(Type type, Instance& found) {
    for (std::size_t i = 0; i < _contexts.size(); ++i)  // a lazy factory may register more
        if (_contexts[i].context->TryGetInstanceOfType(type, found)) return true;
    found = {};
    return false;
}

}  // namespace quillora::core
