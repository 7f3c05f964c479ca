/*
 * Keeps one TypeInfo for each C++ type that is asked for, in a table shared by the whole program,
 * and answers questions about names, bases and fields. Registration fills an entry got from
 * TypeRegistry::info() and then lists it by name with markReflected(). The mutex guards the maps
 * but not what a TypeInfo holds, so registration has to be over before other threads read. Entries
 * are never removed, so pointers to them stay valid.
 */
#include "engine/base/Reflect.h"

#include <cxxabi.h>

#include <cstdlib>
#include <map>

#include "engine/base/Registration.h"

namespace engine {

namespace {

struct Table {
    std::mutex mutex;
    std::unordered_map<std::type_index, std::unique_ptr<TypeInfo>> byId;
    std::map<std::string, const TypeInfo*, std::less<>> reflected;
    std::map<std::string, std::vector<const TypeInfo*>, std::less<>> byShortName;  // in the order their layers load
};
Table& table() {
    static Table* table = new Table;  // outlives every static object
    return *table;
}

// The demangler allocates with malloc, hence std::free; if it fails, the mangled name serves.
std::string readableName(std::type_index id) {
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(id.name(), nullptr, nullptr, &status), std::free);
    return status == 0 ? name.get() : id.name();
}

// Looks no further than the first <, so the namespaces of template arguments stay:
// "a::Box<b::Item>" gives "Box<b::Item>".
std::string withoutNamespaces(const std::string& name) {
    const auto end = name.find('<');
    const auto colon = name.rfind("::", end);
    return colon == std::string::npos ? name : name.substr(colon + 2);
}

/// "quillora::daily::Header" is at home in "daily/calendar" and in "windows/daily/calendar".
bool isAtHome(const TypeInfo& type, std::string_view file) {
    // Length of the namespaces with their last "::". It is 17 for the class above, so the first 15
    // characters, "quillora::daily", are cut down to "daily".
    const std::size_t scope = type.fullName().size() - type.shortName().size();
    if (scope == 0) return false;
    const std::string space = withoutNamespaces(type.fullName().substr(0, scope - 2));
    return fmt::format("/{}", file).find('/' + space + '/') != std::string::npos;
}

}  // namespace

// _shortName is made from _fullName, so the class must go on declaring _fullName first.
TypeInfo::TypeInfo(std::type_index id)
    : _id(id), _fullName(readableName(id)), _shortName(withoutNamespaces(_fullName)) {}

// Comparing addresses is enough, as each type has one TypeInfo. Virtual bases count here, whereas
// cast() skips them.
bool TypeInfo::is(const TypeInfo& other) const {
    if (this == &other) return true;
    for (const Base& base : _bases)
        if (base.type->is(other)) return true;
    return false;
}

void* TypeInfo::cast(void* object, const TypeInfo& to) const {
    if (this == &to) return object;
    for (const Base& base : _bases) {
        if (base.offset == VirtualBase) continue;
        if (void* part = base.type->cast(static_cast<char*>(object) + base.offset, to)) return part;
    }
    return nullptr;
}

std::span<const Field> TypeInfo::fields() const {
    // Runs once for each type, so a base or field registered after the first call would not show
    // up.
    std::call_once(_fieldsMade, [this] {
        _fields = _ownFields;
        for (const Base& base : _bases)
            for (Field field : base.type->fields()) {
                // The base counts from its own start: a field at 8 in a base at 16 lies at 24
                // here.
                field.offset += base.offset;
                _fields.push_back(field);
            }
    });
    return _fields;
}

// "canvasGroup" also finds "_canvasGroup". Own fields stand first in the list, so they hide those
// of a base with the same name.
const Field* TypeInfo::field(std::string_view name) const {
    for (const Field& field : fields())
        if (field.name == name || (field.name.starts_with('_') && field.name.substr(1) == name)) return &field;
    return nullptr;
}

const TypeInfo& detail::typeOf(std::type_index id) {
    return TypeRegistry::info(id);
}

// Makes the entry on the first request, even for a class without a REFLECT line. The mutex is not
// recursive, so nothing called under it may come back here.
TypeInfo& TypeRegistry::info(std::type_index id) {
    std::lock_guard lock(table().mutex);
    auto& type = table().byId[id];
    if (!type) type.reset(new TypeInfo(id));
    return *type;
}

void TypeRegistry::markReflected(TypeInfo& type) {
    std::lock_guard lock(table().mutex);
    table().reflected[type.fullName()] = &type;
    table().byShortName[type.shortName()].push_back(&type);
}

const TypeInfo* findType(std::string_view name, std::string_view file) {
    std::lock_guard lock(table().mutex);
    if (auto found = table().reflected.find(name); found != table().reflected.end()) return found->second;
    const auto twins = table().byShortName.find(withoutNamespaces(std::string(name)));
    if (twins == table().byShortName.end()) return nullptr;
    // The leading "::" makes whole namespace names match: "board::TileView" doesn't find
    // "keyboard::TileView".
    const std::string ending = fmt::format("::{}", name);
    const TypeInfo* first = nullptr;
    for (const TypeInfo* type : twins->second) {
        if (!type->fullName().ends_with(ending)) continue;
        if (isAtHome(*type, file)) return type;
        if (!first) first = type;
    }
    return first;
}

// Copies the list under the lock, so the caller can walk it without holding the lock.
std::vector<const TypeInfo*> reflectedTypes() {
    std::lock_guard lock(table().mutex);
    std::vector<const TypeInfo*> types;
    for (const auto& [name, type] : table().reflected) types.push_back(type);
    return types;
}

}  // namespace engine
