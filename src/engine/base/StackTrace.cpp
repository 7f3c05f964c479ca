#include "engine/base/StackTrace.h"

#include <backtrace.h>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <unistd.h>

#include <csignal>

namespace engine {

namespace {

struct Stack {
    std::array<void*, 48> calls;
    int count = 0;

    void take() { count = backtrace(calls.data(), static_cast<int>(calls.size())); }
};

// The last throws of all threads. Taking a stack costs about a microsecond, names are looked up only for the log.
struct Throw {
    const void* object = nullptr;
    Stack stack;
};
std::mutex throwsMutex;
std::array<Throw, 32> throws;
std::size_t nextThrow = 0;

void remember(const void* object) {
    Throw thrown{object, {}};
    thrown.stack.take();
    std::lock_guard lock(throwsMutex);
    throws[nextThrow++ % throws.size()] = thrown;
}

/// Without template arguments, parameters and result: "engine::Event::raise".
std::string plainName(std::string_view name) {
    std::string plain;
    int depth = 0;
    for (std::size_t i = 0; i < name.size(); ++i) {
        const char c = name[i];
        if (depth == 0) {
            if (name.substr(i).starts_with("(anonymous namespace)::")) {
                i += std::string_view("(anonymous namespace)::").size() - 1;
                continue;
            }
            if (c == '(' || name.substr(i).starts_with("::{lambda")) break;
            if (c == ' ') plain.clear();
        }
        if (c == '<') ++depth;
        if (depth == 0 && c != ' ') plain += c;
        if (c == '>') --depth;
    }
    return plain;
}

/// From the folder of sources on: "src/core/VUpdater.cpp". Empty for what isn't the program's own.
std::string_view ownFile(std::string_view file) {
    if (file.find("/src/libsanitizer/") != std::string_view::npos) return {};
    for (const std::string_view folder : {"/src/", "/tests/"})
        if (const auto place = file.rfind(folder); place != std::string_view::npos) return file.substr(place + 1);
    return {};
}

struct Place {
    std::string file, function;
    int line;
};

std::string functionName(const char* symbol) {
    return std::string_view(symbol).starts_with("_Z") ? readableName(symbol) : symbol;
}

/// Of one call: the functions that the compiler made one of, the innermost first.
std::vector<Place> placesOf(void* returnAddress) {
    static backtrace_state* const state = backtrace_create_state(nullptr, 1, nullptr, nullptr);
    static constexpr auto ignore = [](void*, const char*, int) {};
    // A call returns to the instruction after it, which may belong to the next line.
    const auto address = reinterpret_cast<std::uintptr_t>(returnAddress) - 1;
    std::vector<Place> places;
    const auto addPlace = [](void* list, std::uintptr_t, const char* file, int line, const char* function) {
        if (file && function) static_cast<std::vector<Place>*>(list)->push_back({file, functionName(function), line});
        return 0;
    };
    backtrace_pcinfo(state, address, addPlace, ignore, &places);
    // Only the symbol has the whole name, with its class and namespace.
    const auto setName = [](void* place, std::uintptr_t, const char* symbol, std::uintptr_t, std::uintptr_t) {
        if (symbol) static_cast<Place*>(place)->function = functionName(symbol);
    };
    if (!places.empty()) backtrace_syminfo(state, address, setName, ignore, &places.back());
    return places;
}

std::string describe(const Place& place, std::string_view file) {
    const std::string name = plainName(place.function);
    const auto split = name.rfind("::");
    if (split != std::string::npos)
        return fmt::format("{}.{} () (at {}:{})", name.substr(0, split), name.substr(split + 2), file, place.line);
    const auto stem = file.substr(file.rfind('/') + 1);
    return fmt::format("{}.{} () (at {}:{})", stem.substr(0, stem.find('.')), name, file, place.line);
}

std::string describe(const Stack& stack) {
    std::string lines;
    for (int i = 0; i < stack.count; ++i) {
        for (const Place& place : placesOf(stack.calls[i])) {
            const std::string_view file = ownFile(place.file);
            const bool logging =
                file.starts_with("src/engine/base/Log.") || file.starts_with("src/engine/base/StackTrace.");
            if (file.empty() || (lines.empty() && logging)) continue;
            if (!lines.empty()) lines += '\n';
            lines += describe(place, file);
        }
    }
    return lines;
}

[[maybe_unused]] void reportCrash(int signal) {
    alarm(20);  // naming the calls needs memory, whose lock the crash may hold
    fmt::print(stderr, "[Crash] {}\n{}\n", strsignal(signal), currentStack());
    raise(signal);
}

}  // namespace

void reportCrashes() {
#ifndef __SANITIZE_ADDRESS__  // which tells more by itself
    // The handler has a stack of its own, as the program's may be what ran out.
    static std::array<std::byte, 1 << 18> room;
    const stack_t stack{room.data(), 0, room.size()};
    sigaltstack(&stack, nullptr);
    struct sigaction action{};
    action.sa_handler = reportCrash;
    action.sa_flags = SA_ONSTACK | SA_RESETHAND;
    for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) sigaction(signal, &action, nullptr);
#endif
}

std::string readableName(const char* mangled) {
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(mangled, nullptr, nullptr, &status),
                                                           &std::free);
    return name ? name.get() : mangled;
}

std::string currentStack() {
    Stack stack;
    stack.take();
    return describe(stack);
}

std::string stackOfThrow(const std::exception& error) {
    const void* object = dynamic_cast<const void*>(&error);
    Stack stack;
    {
        std::lock_guard lock(throwsMutex);
        for (std::size_t back = 1; back <= throws.size() && stack.count == 0; ++back)
            if (const Throw& thrown = throws[(nextThrow - back) % throws.size()]; thrown.object == object)
                stack = thrown.stack;
    }
    return describe(stack);
}

}  // namespace engine

/// Every `throw` of the program comes through here on its way to the C++ library, as the linker finds this one first.
extern "C" void __cxxabiv1::__cxa_throw(void* object, std::type_info* type, void (*destroy)(void*)) {
    static const auto next = reinterpret_cast<decltype(&__cxxabiv1::__cxa_throw)>(dlsym(RTLD_NEXT, "__cxa_throw"));
    engine::remember(object);
    next(object, type, destroy);
    __builtin_unreachable();
}
