#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <string>

namespace quillora::utils {

/// Where the application keeps its files, and what it asks of the system around it. The folders are not made here.
struct ApplicationUtils {
    /// Holds the saves of the game and of the modules.
    static std::filesystem::path PersistentDataPath();
    static std::filesystem::path SaveDirectory();     ///< the game's saves
    static std::filesystem::path OpsSaveDirectory();  ///< the modules' saves
    static std::filesystem::path GameResources();     ///< what the game has downloaded
    static std::filesystem::path OpsResources();      ///< what the modules have downloaded

    static bool IsInternetConnection();
    /// 1 when `v2` is the higher version, -1 when `v1` is, 0 when they are equal. Missing components count as 0.
    static int CompareVersions(const std::string& v1, const std::string& v2);

    /// The sum of all bytes modulo 256.
    static int CalculateChecksum(std::span<const std::uint8_t> bytes);
    /// The same over the text's UTF-32 bytes.
    static int CalculateChecksum(const std::string& text);

    static void GoToBackground();
    static void Quit();
    /// Opens the web link; the app link is not used.
    static void OpenURL(const std::string& appUrl, const std::string& webUrl);
    static bool IsCanOpenAppUrl(const std::string&) { return true; }
    static constexpr bool IsBuildOrSimulator() { return true; }
    /// False, with the reason, when the folder neither exists nor can be made.
    static bool CreateDirectory(const std::filesystem::path& directory, std::string& error);

    // For checking crash reports.
    [[noreturn]] static void TestNonfatal();
    static void TestAnr();
    static void TestCrash();
};

/// A setting that names a shipped file: its path, a comma and the file's identifier.
struct StreamingAssetPath {
    static bool TryGetPath(const std::string& value, std::string& path);
    static std::string GetPath(const std::string& value);
    static bool TryGetGuid(const std::string& value, std::string& guid);
    static std::string ValueFromPathAndGuid(const std::string& path, const std::string& guid) {
        return path + "," + guid;
    }
};

}  // namespace quillora::utils
