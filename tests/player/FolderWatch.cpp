/*
 * Stands in front of the C library's rename and remove, carries each call through, then tells the
 * listener if the caller is the thread that began the watch and the path starts with its folder.
 * One mutex holds other callers back meanwhile.
 */
#include "player/FolderWatch.h"

#include <dlfcn.h>

#include <mutex>
#include <string_view>
#include <thread>

namespace {

// Recursive, because the listener may itself rename or remove files on the same thread.
std::recursive_mutex mutex;
std::thread::id game;
std::string folder;
std::function<void()> onChanged;  // none while nobody watches

template <class Function, class... Arguments>
int change(const char* systems, const char* path, Arguments... arguments) {
    const std::lock_guard lock(mutex);
    const int result = reinterpret_cast<Function*>(dlsym(RTLD_NEXT, systems))(arguments...);
    if (std::this_thread::get_id() != game || !std::string_view(path).starts_with(folder)) return result;
    const int reason = errno;
    if (const auto tell = std::exchange(onChanged, nullptr)) {
        tell();  // what it does itself is no step
        onChanged = tell;
    }
    // The caller must find the errno of its own call, not one left by the listener.
    errno = reason;
    return result;
}

}  // namespace

// The program's own calls come here first.
extern "C" int rename(const char* from, const char* to) noexcept {
    return change<int(const char*, const char*)>("rename", to, from, to);
}
extern "C" int remove(const char* path) noexcept {
    return change<int(const char*)>("remove", path, path);
}

FolderWatch::FolderWatch(const std::filesystem::path& watched, std::function<void()> tell) {
    const std::lock_guard lock(mutex);
    game = std::this_thread::get_id();
    folder = watched;
    onChanged = std::move(tell);
}

FolderWatch::~FolderWatch() {
    const std::lock_guard lock(mutex);
    onChanged = nullptr;
}
