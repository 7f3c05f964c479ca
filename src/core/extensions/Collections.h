#pragma once

#include <algorithm>
#include <functional>
#include <stdexcept>
#include <unordered_set>
#include <vector>

#include "engine/base/Random.h"

namespace quillora::extensions {

template <class Map, class Key, class Value>
void AddSafely(Map& dictionary, const Key& key, Value&& value) {
    dictionary.insert_or_assign(key, std::forward<Value>(value));
}

/// The list under the key, made when there is none.
template <class MapOfLists, class Key>
auto& GetOrAddList(MapOfLists& dictionary, const Key& key) {
    return dictionary[key];
}
template <class MapOfLists, class Key, class Value>
void AddSafelyToList(MapOfLists& dictionary, const Key& key, Value&& value) {
    dictionary[key].push_back(std::forward<Value>(value));
}
/// Removes the first equal element; the key stays when its list becomes empty.
template <class MapOfLists, class Key, class Value>
bool RemoveSafelyFromList(MapOfLists& dictionary, const Key& key, const Value& value) {
    const auto list = dictionary.find(key);
    if (list == dictionary.end()) return false;
    const auto place = std::find(list->second.begin(), list->second.end(), value);
    if (place == list->second.end()) return false;
    list->second.erase(place);
    return true;
}

/// The first element of each key, in order.
template <class Source, class KeySelector>
auto DistinctBy(const Source& source, KeySelector keySelector) {
    using Element = std::remove_cvref_t<decltype(*std::begin(source))>;
    std::vector<Element> distinct;
    std::unordered_set<std::remove_cvref_t<decltype(keySelector(*std::begin(source)))>> seen;
    for (const auto& element : source)
        if (seen.insert(keySelector(element)).second) distinct.push_back(element);
    return distinct;
}

/// Walks the elements and keeps each for which `condition(best so far, element)` holds. Throws on an empty source.
template <class Source, class Condition>
const auto& SelectByCondition(const Source& source, Condition condition) {
    auto best = std::begin(source);
    if (best == std::end(source)) throw std::invalid_argument("no elements");
    for (auto place = std::next(best); place != std::end(source); ++place)
        if (condition(*best, *place)) best = place;
    return *best;
}
/// The element with the greatest key, the earliest of equal ones.
template <class Source, class Key>
const auto& MaxElement(const Source& source, Key key) {
    return SelectByCondition(source, [&](const auto& best, const auto& element) { return key(best) < key(element); });
}
template <class Source, class Key>
const auto& MinElement(const Source& source, Key key) {
    return SelectByCondition(source, [&](const auto& best, const auto& element) { return key(best) > key(element); });
}

/// For what may point to nothing.
template <class T>
bool IsNull(const T& object) {
    if constexpr (requires { *object, !object; })
        return !object;
    else
        return false;
}
/// False when an equal element is there already, and for null.
template <class T>
bool AddOnce(std::vector<T>& list, const T& object) {
    if (IsNull(object) || std::find(list.begin(), list.end(), object) != list.end()) return false;
    list.push_back(object);
    return true;
}
/// Appends only when every element already in the list satisfies the predicate, and no null.
template <class T, class Predicate>
bool AddOnce(std::vector<T>& list, const T& object, Predicate predicate) {
    if (IsNull(object) || !std::all_of(list.begin(), list.end(), predicate)) return false;
    list.push_back(object);
    return true;
}

/// The running application's, which follows its seed.
engine::Random& SharedRandom();

/// Any element, each as likely as the others.
template <class T>
T Random(const std::vector<T>& list, const T& defaultValue = {}) {
    return list.empty() ? defaultValue : list[SharedRandom().below(static_cast<std::uint32_t>(list.size()))];
}
/// Any of the elements that satisfy the predicate.
template <class Source, class Predicate,
          class T = std::remove_cvref_t<decltype(*std::begin(std::declval<const Source&>()))>>
    requires std::is_invocable_r_v<bool, Predicate, const T&>
T Random(const Source& source, Predicate predicate, const T& defaultValue = {}) {
    std::vector<T> kept;
    std::copy_if(std::begin(source), std::end(source), std::back_inserter(kept), predicate);
    return Random(kept, defaultValue);
}

template <class T>
T GetValueAndRemove(std::vector<T>& list, int index, const T& defaultValue = {}) {
    if (index < 0 || index >= static_cast<int>(list.size())) return defaultValue;
    T value = std::move(list[index]);
    list.erase(list.begin() + index);
    return value;
}
template <class T>
T GetFirstAndRemove(std::vector<T>& list, const T& defaultValue = {}) {
    return GetValueAndRemove(list, 0, defaultValue);
}
template <class T>
T GetLastAndRemove(std::vector<T>& list, const T& defaultValue = {}) {
    return GetValueAndRemove(list, static_cast<int>(list.size()) - 1, defaultValue);
}

/// Removes any element, each as likely as the others. The list must not be empty.
template <class List>
auto GetRandomElementAndRemove(List& list, engine::Random& random) {
    const auto place = list.begin() + random.below(static_cast<std::uint32_t>(list.size()));
    const auto element = std::move(*place);
    list.erase(place);
    return element;
}
/// Mixes the list so that no element stays where it is.
template <class List>
void Shuffle(List& list, engine::Random& random) {
    for (std::size_t i = list.size(); i-- > 1;) std::swap(list[i], list[random.below(static_cast<std::uint32_t>(i))]);
}

/// Runs of `partSize` elements; the last may be shorter.
template <class T>
std::vector<std::vector<T>> SplitList(const std::vector<T>& list, std::size_t partSize) {
    std::vector<std::vector<T>> parts;
    for (std::size_t from = 0; from < list.size(); from += partSize)
        parts.emplace_back(list.begin() + from, list.begin() + std::min(from + partSize, list.size()));
    return parts;
}

}  // namespace quillora::extensions
