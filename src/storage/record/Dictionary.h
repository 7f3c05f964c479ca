#pragma once

#include <bit>
#include <cstdint>
#include <functional>
#include <list>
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
    template <class, class>
    friend class Dictionary;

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

/// A dictionary that keeps its entries in the order in which their keys were added. A value stays where it is
/// until its own key is erased, so it may be held meanwhile.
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
    Dictionary(const Dictionary& other) : _entries(other._entries) { buildSlots(); }
    Dictionary(Dictionary&&) = default;
    Dictionary& operator=(Dictionary other) {
        _entries.swap(other._entries);
        _slots.swap(other._slots);
        return *this;
    }

    std::size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }
    auto begin() { return _entries.begin(); }
    auto begin() const { return _entries.begin(); }
    auto end() { return _entries.end(); }
    auto end() const { return _entries.end(); }

    /// The key's value, or none.
    V* find(const K& key) {
        Entry* entry = entryOf(key);
        return entry ? &entry->value : nullptr;
    }
    const V* find(const K& key) const { return const_cast<Dictionary*>(this)->find(key); }
    bool contains(const K& key) const { return find(key) != nullptr; }
    /// Adds the key with a new value when it is missing.
    V& operator[](const K& key) {
        if (V* found = find(key)) return *found;
        return *add(key);
    }

    /// The new value; none when the key is there already.
    template <class... Args>
    V* add(K key, Args&&... value) {
        if (contains(key)) return nullptr;
        _entries.emplace_back(std::move(key), std::forward<Args>(value)...);
        if (_entries.size() > smallSize) {
            if (_entries.size() * 2 > _slots.size())
                buildSlots();
            else
                fillSlot(_entries.back());
        }
        return &_entries.back().value;
    }
    bool erase(const K& key) {
        const Entry* found = entryOf(key);
        if (!found) return false;
        _entries.remove_if([found](const Entry& entry) { return &entry == found; });
        buildSlots();
        return true;
    }
    /// False when there is no such key, or the new one is taken.
    bool changeKey(const K& key, K newKey) {
        Entry* entry = entryOf(key);
        if (!entry || contains(newKey)) return false;
        entry->_key = std::move(newKey);
        buildSlots();
        return true;
    }
    void clear() {
        _entries.clear();
        _slots.clear();
    }

private:
    static constexpr std::size_t smallSize = 8;  // up to here a look at each key is faster than a hash

    std::size_t firstSlot(const K& key) const {
        return (std::hash<K>{}(key) * 0x9E3779B97F4A7C15u) >> (64 - std::countr_zero(_slots.size()));
    }
    Entry* entryOf(const K& key) {
        if (_entries.size() <= smallSize) {
            for (Entry& entry : _entries)
                if (entry.key() == key) return &entry;
            return nullptr;
        }
        auto slot = firstSlot(key);
        while (_slots[slot] && _slots[slot]->key() != key) slot = (slot + 1) & (_slots.size() - 1);
        return _slots[slot];
    }
    void fillSlot(Entry& entry) {
        auto slot = firstSlot(entry.key());
        while (_slots[slot]) slot = (slot + 1) & (_slots.size() - 1);
        _slots[slot] = &entry;
    }
    void buildSlots() {
        _slots.clear();
        if (_entries.size() <= smallSize) return;
        _slots.resize(std::bit_ceil(_entries.size() * 4));
        for (Entry& entry : _entries) fillSlot(entry);
    }

    std::list<Entry> _entries;
    std::vector<Entry*> _slots;  // by hash
};

}  // namespace quillora::storage

namespace quillora {
using storage::Dictionary;
}
