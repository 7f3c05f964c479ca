#pragma once

#include <cstddef>
#include <cstdint>
#include <type_traits>

namespace engine {

/// A dynamic_cast that is quick the second time: what objects of one class can be cast to never changes. For the main
/// thread only.
template <class T, class From>
T* quickCast(From* object) {
    if constexpr (std::is_convertible_v<From*, T*>) {
        return object;
    } else {
        constexpr std::ptrdiff_t None = PTRDIFF_MAX;
        struct Answer {
            const void* type;
            std::ptrdiff_t offset;
        };
        static Answer answers[128];  // those of classes that fall on the same place replace each other
        const void* type = *reinterpret_cast<const void* const*>(object);  // its table of virtual functions
        Answer& answer = answers[(reinterpret_cast<std::uintptr_t>(type) >> 4) % std::size(answers)];
        const auto address = [](const void* place) { return reinterpret_cast<std::intptr_t>(place); };
        if (answer.type != type) {
            T* found = dynamic_cast<T*>(object);
            answer = {type, found ? address(found) - address(object) : None};
        }
        return answer.offset == None ? nullptr : reinterpret_cast<T*>(address(object) + answer.offset);
    }
}

}  // namespace engine
