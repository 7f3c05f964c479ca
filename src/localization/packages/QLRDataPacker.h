#pragma once

#include <filesystem>
#include <string>

#include "localization/packages/QlrContentData.h"

namespace quillora::packages {

/// Makes packages while the game is made, never while it runs: describes a folder and hands it to the packing tool,
/// which is `tools/packages/`.
class QLRDataPacker {
public:
    static constexpr char ContentFile[] = "qlr_content.json";

    /// `skipContentFile`: the description doesn't list itself.
    explicit QLRDataPacker(bool skipContentFile = false) : _skipContentFile(skipContentFile) {}

    // False comes with a message.
    /// Writes the description into the folder.
    bool CreateQlrDataContentFileData(const std::filesystem::path& contentFolder, std::string& message) const;
    bool PackData(const std::filesystem::path& toolFolder, const std::filesystem::path& contentFolder,
                  const std::filesystem::path& outputFolder, std::string& message) const;

    /// The tool in that folder; empty when there is none.
    static std::filesystem::path GetPackerScriptPath(const std::filesystem::path& toolFolder);

private:
    static void HandleDirectory(const std::filesystem::path& root, const std::filesystem::path& folder,
                                QlrContentData& content);

    const bool _skipContentFile;
};

}  // namespace quillora::packages
