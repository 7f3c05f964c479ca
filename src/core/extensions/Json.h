#pragma once

#include <string>

#include "core/json/Json.h"

namespace quillora::extensions {

template <class T>
std::string ToCorvaneJson(const T& object) {
    return json::CorvaneJsonProvider().ToJson(object);
}
template <class T>
std::string ToGameboxJson(const T& object) {
    return json::GameboxJsonProvider().ToJson(object);
}
/// An empty text gives the type's default.
template <class T>
T ParseJsonCorvane(const std::string& text) {
    return text.empty() ? T() : json::CorvaneJsonProvider().FromJson<T>(text);
}
template <class T>
T ParseGameboxJson(const std::string& text) {
    return json::GameboxJsonProvider().FromJson<T>(text);
}
/// A copy of what the JSON of the object keeps.
template <class T>
T CopyByCorvaneJson(const T& object) {
    return ParseJsonCorvane<T>(ToCorvaneJson(object));
}
template <class T>
T CopyByGameboxJson(const T& object) {
    return ParseGameboxJson<T>(ToGameboxJson(object));
}

}  // namespace quillora::extensions
