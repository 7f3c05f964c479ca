#pragma once

#include <algorithm>
#include <stdexcept>
#include <type_traits>
#include <vector>

#include "engine/base/Ref.h"

namespace quillora::shell {

/// Who asks for something, known by identity alone. Made from a pointer, a handle or an object: `Lock(this)`.
class Holder {
public:
    /// Throws `std::invalid_argument` for none.
    template <class T>
    Holder(T* requester) : _address(AddressOf(requester)) {}
    template <class T>
    Holder(const engine::Ref<T>& requester) : Holder(requester.get()) {}
    template <class T>
        requires(std::is_class_v<T> && !std::is_same_v<std::remove_const_t<T>, Holder> &&
                 !requires(T& handle) { handle.operator->(); })
    Holder(T& requester) : Holder(&requester) {}

    friend bool operator==(Holder, Holder) = default;

private:
    template <class T>
    static const void* AddressOf(T* requester) {
        if (!requester) throw std::invalid_argument("requester");
        // An object is the same holder through whichever of its bases it is seen.
        if constexpr (std::is_polymorphic_v<T>) return dynamic_cast<const void*>(requester);
        return requester;
    }

    const void* _address;
};

/// All who hold something now. Each counts once, however often it asks.
class Holders {
public:
    /// True when it is the first.
    bool Add(Holder holder) {
        if (Contains(holder)) return false;
        _holders.push_back(holder);
        return _holders.size() == 1;
    }
    /// True when it held, and was the last.
    bool Remove(Holder holder) { return std::erase(_holders, holder) > 0 && _holders.empty(); }
    /// True when there was any.
    bool Clear() { return !std::exchange(_holders, {}).empty(); }

    bool Any() const { return !_holders.empty(); }
    std::size_t Count() const { return _holders.size(); }
    bool Contains(Holder holder) const { return std::find(_holders.begin(), _holders.end(), holder) != _holders.end(); }

private:
    std::vector<Holder> _holders;
};

}  // namespace quillora::shell
