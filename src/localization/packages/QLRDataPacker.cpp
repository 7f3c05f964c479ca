/*
 * Walks a content folder, writes a JSON description of its files into it, and starts the packing
 * tool on both. PackData writes the description first, so the folder has it even when the tool or
 * the output folder turns out to be missing. HandleDirectory calls itself for subfolders, and all
 * its calls add to one QlrContentData.
 */
#include "localization/packages/QLRDataPacker.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "core/extensions/Json.h"
#include "engine/platform/Files.h"
#include "localization/packages/DataUtils.h"
#include "localization/packages/QlrFormat.h"

namespace quillora::packages {

namespace fs = std::filesystem;

namespace {

/// In an order that doesn't depend on the machine.
std::vector<fs::path> Entries(const fs::path& folder) {
    std::vector<fs::path> entries;
    for (const auto& entry : fs::directory_iterator(folder)) entries.push_back(entry.path());
    std::sort(entries.begin(), entries.end());
    return entries;
}

/// Runs a program and answers its exit code; `output` is what it wrote.
int Run(const std::vector<std::string>& command, std::string& output) {
    int pipe[2];
    if (::pipe(pipe) != 0) return -1;
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    // Only standard output goes into the pipe; what the program writes to standard error isn't in
    // `output`.
    posix_spawn_file_actions_adddup2(&actions, pipe[1], STDOUT_FILENO);
    posix_spawn_file_actions_addclose(&actions, pipe[0]);
    std::vector<char*> arguments;
    // These point into the strings of `command`, which must stay unchanged until the program is
    // started.
    for (const std::string& argument : command) arguments.push_back(const_cast<char*>(argument.c_str()));
    arguments.push_back(nullptr);
    pid_t process;
    const bool started = posix_spawn(&process, arguments[0], &actions, nullptr, arguments.data(), environ) == 0;
    posix_spawn_file_actions_destroy(&actions);
    ::close(pipe[1]);
    char part[4096];
    // The end of the pipe shows only when all its writing ends are closed, so the parent has to
    // close its own before this loop. Reading comes before waitpid because a program that fills
    // the pipe would otherwise wait for ever.
    for (ssize_t count; (count = ::read(pipe[0], part, sizeof(part))) > 0;) output.append(part, count);
    ::close(pipe[0]);
    int status = -1;
    // A program that didn't start or was ended by a signal gives -1.
    return started && waitpid(process, &status, 0) == process && WIFEXITED(status) ? WEXITSTATUS(status) : -1;
}

}  // namespace

bool QLRDataPacker::CreateQlrDataContentFileData(const fs::path& contentFolder, std::string& message) const {
    message.clear();
    if (!fs::is_directory(contentFolder)) {
        message = "Wrong QlrData Directory";
        return false;
    }
    // An absolute path without links or a trailing slash, so that entries compare equal to `root /
    // ContentFile` and relative paths come out right.
    const fs::path root = fs::canonical(contentFolder);
    QlrContentData content{.package_name = DataUtils::GetDirectoryName(root)};
    if (!_skipContentFile) content.resources.push_back({QlrContentName, "/" + std::string(ContentFile)});
    HandleDirectory(root, root, content);
    const std::string json = extensions::ToCorvaneJson(content);
    engine::replaceFile(root / ContentFile, std::as_bytes(std::span(json)));
    return true;
}

void QLRDataPacker::HandleDirectory(const fs::path& root, const fs::path& folder, QlrContentData& content) {
    // For the root itself lexically_relative would answer "." instead of an empty path.
    QlrContentCategory category{.category = folder == root ? "" : folder.lexically_relative(root).string()};
    std::vector<fs::path> subfolders;
    for (const fs::path& entry : Entries(folder)) {
        if (fs::is_directory(entry)) {
            subfolders.push_back(entry);
            continue;
        }
        // Passed over only at the top, and not counted either; a file of that name in a subfolder
        // is content.
        if (entry == root / ContentFile) continue;
        ++category.count;
        const std::string path = entry.lexically_relative(root).string();
        const std::string file = entry.filename().string();
        // Without a dot rfind gives npos, which min turns into the size, so the extension is
        // empty. For "a.tar.gz" it is ".gz".
        const std::string extension = file.substr(std::min(file.rfind('.'), file.size()));
        // A name like ".keep" is all extension: it is counted but not listed.
        if (file == extension) continue;
        std::string name = path;
        // The extension goes wherever it stands in the path, so "a.txt/b.txt" is named "a/b".
        // Lookups by name have to use this form.
        for (std::size_t at = 0; !extension.empty() && (at = name.find(extension, at)) != std::string::npos;)
            name.erase(at, extension.size());
        content.resources.push_back({name, "/" + path});
    }
    // Added before the subfolders are entered, so a folder comes ahead of those inside it.
    content.categories.push_back(std::move(category));
    for (const fs::path& subfolder : subfolders) HandleDirectory(root, subfolder, content);
}

fs::path QLRDataPacker::GetPackerScriptPath(const fs::path& toolFolder) {
    for (const fs::path& entry : Entries(toolFolder))
        if (fs::is_regular_file(entry) && entry.filename().string().find("qlrpacker") != std::string::npos)
            return entry;
    return {};
}

bool QLRDataPacker::PackData(const fs::path& toolFolder, const fs::path& contentFolder, const fs::path& outputFolder,
                             std::string& message) const {
    if (!CreateQlrDataContentFileData(contentFolder, message)) return false;
    if (!fs::is_directory(toolFolder)) {
        message = "Wrong QlrPacker Directory";
        return false;
    }
    const fs::path tool = GetPackerScriptPath(toolFolder);
    if (tool.empty()) {
        message = "Can't Find QlrPacker";
        return false;
    }
    if (outputFolder.empty()) {
        message = "Output directory was not selected";
        return false;
    }
    std::string output;
    // No shell is involved, so spaces in the paths need no quotes.
    const int exitCode =
        Run({tool, "-i", contentFolder, "-o", outputFolder, "-c", contentFolder / ContentFile}, output);
    if (exitCode != 0) message = output;
    return exitCode == 0;
}

}  // namespace quillora::packages
