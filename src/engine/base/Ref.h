#pragma once

#include <atomic>
#include <cstdint>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace engine {

/// Base of everything a `Ref` can point to: objects, components, assets.
class Tracked {
public:
    Tracked() : _life(new Life) {}
    Tracked(const Tracked&) : Tracked() {}
    Tracked& operator=(const Tracked&) { return *this; }
    virtual ~Tracked() {
        forgetRefs();
        release(_life);
    }

    /// How many `Ref`s point here now.
    std::uint32_t refCount() const { return _life->count.load(std::memory_order_relaxed) - 1; }

protected:
    /// From now on every `Ref` to this reads as none, though the memory may live on until the frame ends.
    void forgetRefs() { _life->alive.store(false, std::memory_order_release); }
    bool isForgotten() const { return !_life->alive.load(std::memory_order_acquire); }

private:
    template <class T>
    friend class Ref;

    struct Life {
        std::atomic<std::uint32_t> count{1};
        std::atomic<bool> alive{true};
    };
    static void release(Life* life) {
        if (life && life->count.fetch_sub(1, std::memory_order_acq_rel) == 1) delete life;
    }

    Life* _life;
};

/// Thrown by a `Ref` that is used after what it pointed to is gone.
struct MissingReference : std::runtime_error {
    MissingReference() : std::runtime_error("The reference points to nothing") {}
};

/// A weak handle: reads as none from the moment its target is destroyed. T may be an interface of the target.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) { point(target); }
    Ref(const Ref& other) : _target(other._target), _life(hold(other._life)) {}
    Ref(Ref&& other) noexcept
        : _target(std::exchange(other._target, nullptr)), _life(std::exchange(other._life, nullptr)) {}
    template <class U>
        requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& other) : _target(other.get()), _life(_target ? hold(other._life) : nullptr) {}
    ~Ref() { Tracked::release(_life); }

    Ref& operator=(Ref other) noexcept {
        std::swap(_target, other._target);
        std::swap(_life, other._life);
        return *this;
    }

    T* get() const { return _life && _life->alive.load(std::memory_order_acquire) ? _target : nullptr; }
    explicit operator bool() const { return get() != nullptr; }
    T& operator*() const { return *checked(); }
    T* operator->() const { return checked(); }

    friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return a.get() == nullptr; }

private:
    template <class U>
    friend class Ref;

    static Tracked::Life* hold(Tracked::Life* life) {
        if (life) life->count.fetch_add(1, std::memory_order_relaxed);
        return life;
    }
    void point(T* target) {
        if (!target) return;
        const Tracked* tracked;
        if constexpr (std::is_convertible_v<T*, const Tracked*>)
            tracked = target;
        else
            tracked = dynamic_cast<const Tracked*>(target);
        if (!tracked || tracked->isForgotten()) return;
        _target = target;
        _life = hold(tracked->_life);
    }
    T* checked() const {
        if (T* target = get()) return target;
        throw MissingReference();
    }

    T* _target = nullptr;
    Tracked::Life* _life = nullptr;
};

}  // namespace engine
