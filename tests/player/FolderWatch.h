#pragma once

#include <filesystem>
#include <functional>

/// While it exists, hears of each step by which the game changes the names in a folder: between two of them the power
/// may fail. Workers add many that make no difference, and are not heard. There is one at a time.
class FolderWatch {
public:
    /// The folder is still while it is told.
    FolderWatch(const std::filesystem::path& folder, std::function<void()> onChanged);
    ~FolderWatch();
    FolderWatch(const FolderWatch&) = delete;
};
