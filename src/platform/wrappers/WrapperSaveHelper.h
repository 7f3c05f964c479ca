#pragma once

#include <filesystem>
#include <string>

#include "core/extensions/GZip.h"
#include "core/time/DateTime.h"

namespace quillora::platform {

/// Small values of the services on the plug-ins, each in a folder of its own below the saves. The newest copy and the
/// one before it are kept, so a write that fails or is cut off loses nothing, and a full disk gets the value when there
/// is room. Failures are reported as events.
class WrapperSaveHelper {
public:
    using ByteArray = utils::ByteArray;

    /// No bytes delete the value.
    void Save(const std::string& key, const ByteArray& value);
    /// UTC.
    void Save(const std::string& key, core::DateTime value);
    void Delete(const std::string& key);

    /// True also when nothing was ever saved: then the value is empty. False when no copy can be read.
    bool TryToRead(const std::string& key, ByteArray& bytes);
    bool TryToRead(const std::string& key, core::DateTime& value);

private:
    static std::filesystem::path Folder(const std::string& key);
    static bool TryToWrite(const std::string& key, const ByteArray& value);
};

}  // namespace quillora::platform
