#pragma once

#include <bit>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <tuple>
#include <utility>
#include <vector>

namespace quillora::storage {

/// Reads as a pair of which only the value can be changed.
template <class K, class V>
class DictionaryEntry {
public:
    template <class... Args>
    explicit DictionaryEntry(K key, Args&&... value) : value(std::forward<Args>(value)...), _key(std::move(key)) {}

    const K& key() const { return _key; }
    V value;

    template <std::size_t I>
    auto& get() {
        if constexpr (I == 0)
            return std::as_const(_key);
        else
            return value;
    }
    template <std::size_t I>
    const auto& get() const {
        return const_cast<DictionaryEntry*>(this)->template get<I>();
    }

private:
    K _key;
};

}  // namespace quillora::storage

template <class K, class V>
struct std::tuple_size<quillora::storage::DictionaryEntry<K, V>> : std::integral_constant<std::size_t, 2> {};
template <std::size_t I, class K, class V>
struct std::tuple_element<I, quillora::storage::DictionaryEntry<K, V>> {
    using type = std::conditional_t<I == 0, const K, V>;
};

namespace quillora::storage {

/// A dictionary that keeps its entries in the order in which their keys were added.
///
///     for (auto& [roomId, game] : hub.ActiveGames) ...
template <class K, class V>
class Dictionary {
public:
    using Entry = DictionaryEntry<K, V>;

    Dictionary() = default;
    Dictionary(std::initializer_list<std::pair<K, V>> entries) {
        for (const auto& [key, value] : entries) (*this)[key] = value;
    }

    std::size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }
    auto begin() { return _entries.begin(); }
    auto begin() const { return _entries.begin(); }
    auto end() { return _entries.end(); }
    auto end() const { return _entries.end(); }

    /// The key's value, or none.
    V* find(const K& key) {
        const auto at = position(key);
        return at == none ? nullptr : &_entries[at].value;
    }
    const V* find(const K& key) const { return const_cast<Dictionary*>(this)->find(key); }
    bool contains(const K& key) const { return position(key) != none; }
    /// Adds the key with a new value when it is missing.
    V& operator[](const K& key) {
        if (V* found = find(key)) return *found;
        return *add(key);
    }

    /// The new value, which stays in place until the next change of the dictionary; none when the key is there already.
    template <class... Args>
    V* add(K key, Args&&... value) {
        if (contains(key)) return nullptr;
        _entries.emplace_back(std::move(key), std::forward<Args>(value)...);
        if (_entries.size() > smallSize) {
            if (_entries.size() * 2 > _slots.size())
                buildSlots();
            else
                fillSlot(_entries.size() - 1);
        }
        return &_entries.back().value;
    }
    bool erase(const K& key) {
        const auto at = position(key);
        if (at == none) return false;
        _entries.erase(_entries.begin() + at);
        buildSlots();
        return true;
    }
    void clear() {
        _entries.clear();
        _slots.clear();
    }
    void reserve(std::size_t size) { _entries.reserve(size); }

private:
    static constexpr std::size_t none = ~std::size_t{0};
    static constexpr std::size_t smallSize = 8;  // up to here a look at each key is faster than a hash

    std::size_t firstSlot(const K& key) const {
        return (std::hash<K>{}(key)*0x9E3779B97F4A7C15u) >> (64 - std::countr_zero(_slots.size()));
    }
    std::size_t position(const K& key) const {
        if (_entries.size() <= smallSize) {
            for (std::size_t i = 0; i < _entries.size(); ++i)
                if (_entries[i].key() == key) return i;
            return none;
        }
        for (auto slot = firstSlot(key); _slots[slot]; slot = (slot + 1) & (_slots.size() - 1))
            if (_entries[_slots[slot] - 1].key() == key) return _slots[slot] - 1;
        return none;
    }
    void fillSlot(std::size_t entry) {
        auto slot = firstSlot(_entries[entry].key());
        while (_slots[slot]) slot = (slot + 1) & (_slots.size() - 1);
        _slots[slot] = static_cast<std::uint32_t>(entry + 1);
    }
    void buildSlots() {
        _slots.clear();
        if (_entries.size() <= smallSize) return;
        _slots.resize(std::bit_ceil(_entries.size() * 4));
        for (std::size_t i = 0; i < _entries.size(); ++i) fillSlot(i);
    }

    std::vector<Entry> _entries;
    std::vector<std::uint32_t> _slots;  // positions in _entries plus one, by hash; 0 is free
};

}  // namespace quillora::storage

namespace quillora {
using storage::Dictionary;
}
