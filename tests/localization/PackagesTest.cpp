/*
 * Packs folders into .qlr packages and reads them back with several parsers. PackedTest writes
 * files into a folder and runs the packer on it; MakePackage instead puts a header, a table of
 * resources and data together by hand, to get packages that are wrong in a chosen way. Resources
 * are found by the hash of their name. The readers differ in what they tell about a failure, but
 * must agree on what can be found.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "engine/platform/Files.h"
#include "localization/packages/DataUtils.h"
#include "localization/packages/OptimizedSingleResourceQlrPackageParser.h"
#include "localization/packages/QLRDataPacker.h"
#include "localization/packages/SingleResourceQlrPackageParser.h"

namespace {

using namespace quillora;
using namespace quillora::packages;
namespace fs = std::filesystem;
using Reader = OptimizedSingleResourceQlrPackageParser;

TEST(PackagesTest, PathsComeApart) {
    EXPECT_EQ(DataUtils::GetDirectoryName("a/b/") + DataUtils::GetDirectoryName("a/c"), "bc");
    EXPECT_EQ(DataUtils::ToAssetsPath("/x/Assets/a/Assets/b"), "Assets/a/Assets/b");
    EXPECT_EQ(DataUtils::SeparatePath("a/b/c.txt"), (std::pair<std::string, std::string>("a/b", "c.txt")));
    EXPECT_EQ(DataUtils::FileName("ab") + DataUtils::FileName("c"), "ab");
}

// The hash of a name is what a package stores and what parsers search for. A changed value would
// make the resources in existing packages impossible to find.
TEST(PackagesTest, NamesHaveTheirHashes) {
    for (const auto& [name, hash] : {std::pair{"", 0xBD49D10Du},
                                     {"a", 0x29EEC818u},
                                     {"abc", 0x251E4793u},
                                     {"hello world!!", 0x448A230Cu},
                                     {"\u0401\u0436", 0x6128E331u}})
        EXPECT_EQ(HashValue::Hash(name), hash) << name;
}

Bytes ToBytes(std::string_view text) {
    const auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
}

struct PackedTest : testing::Test {
    void Write(const std::string& name, const std::string& text) {
        fs::create_directories((folder / name).parent_path());
        std::ofstream(folder / name) << text;
    }
    Bytes Pack() {
        std::string message;
        // The tools are found from the running program and not from the working directory: for
        // /b/tests/run this is /b/tools/packages. Reading /proc ties it to Linux.
        const fs::path tools = fs::read_symlink("/proc/self/exe").parent_path().parent_path() / "tools/packages";
        EXPECT_TRUE(QLRDataPacker().PackData(tools, folder, output, message)) << message;
        return *engine::readFile(output / "content.qlr");
    }

    // Must stay above the paths, which read its settings: members are built in the order of their
    // declaration.
    engine::Application application;
    const fs::path folder = application.settings().data / "content", output = application.settings().data / "out";
};

TEST_F(PackedTest, AFolderComesOutAsItWentIn) {
    Write("a.txt", "first");
    Write("lv/1.bytes", std::string(100000, 'x'));
    // Counts for its category but isn't a resource: lv has a count of 3 with this file, though
    // only lv/1 and lv/empty can be read.
    Write("lv/.keep", "");
    Write("lv/empty.txt", "");
    const Bytes package = Pack();
    EXPECT_LT(package.size(), 2000u);

    QLRPackageParser parser;
    ASSERT_TRUE(parser.Initialize(output / "content.qlr"));
    EXPECT_EQ(parser.ResourceBytes("a"), ToBytes("first"));
    EXPECT_EQ(parser.ResourceBytes("lv/1"), Bytes(100000, std::byte('x')));
    // An empty resource is found and has no bytes, while nullopt means that there is none.
    EXPECT_EQ(parser.ResourceBytes("lv/empty"), Bytes());
    EXPECT_EQ(parser.ResourceBytes("lv/"), std::nullopt);
    EXPECT_EQ(parser.CategoryCount(HashValue::Hash("lv")), 3);
    EXPECT_EQ(parser.CategoryCount(HashValue::Hash("")), 1);
    EXPECT_EQ(parser.CategoryCount(1), -1);
    ASSERT_TRUE(parser.UnpackByContentFile(output / "unpacked"));
    for (const char* file : {"a.txt", "lv/1.bytes", "lv/empty.txt"})
        EXPECT_EQ(engine::readFile(output / "unpacked" / file), engine::readFile(folder / file)) << file;

    CategorizedQuickQlrPackageParser quick;
    ASSERT_TRUE(quick.Initialize(package));
    EXPECT_EQ(quick.ResourceBytes("a"), ToBytes("first"));
    EXPECT_EQ(quick.CategoryCount(HashValue::Hash("lv")), 3);
    CategoriesOnlyQlrPackageParser categories;
    ASSERT_TRUE(categories.Initialize(package));
    EXPECT_EQ(categories.CategoryCount(HashValue::Hash("lv")), 3);
    EXPECT_FALSE(categories.ContainsHash(HashValue::Hash("a")));

    std::string text;
    QlrFailMessage fail;
    EXPECT_TRUE(Reader::TryGetString(output / "content.qlr", "a", text, fail));
    EXPECT_EQ(text, "first");
    EXPECT_EQ(fail.GetAsStringMessage(), "");

    // A missing name passes Initialize and fails at the read, but an empty resource already fails
    // Initialize. The same parser can then be started again, from a file instead of bytes.
    SingleResourceQlrPackageParser single;
    EXPECT_TRUE(single.Initialize(package, "nothing"));
    EXPECT_FALSE(single.TryGetResourceBytes());
    EXPECT_FALSE(single.Initialize(package, "lv/empty"));
    EXPECT_TRUE(single.Initialize(output / "content.qlr", "a"));
    EXPECT_EQ(single.TryGetResourceString(), "first");
}

TEST_F(PackedTest, TheDescriptionNamesEveryFile) {
    Write("a.txt", "");
    Write("x.txt.txt", "");
    Write("lv/1.bytes", "");
    Write("lv/.keep", "");
    std::string message;
    // Writes qlr_content.json into the folder itself. That file is listed as the first resource
    // but not counted in a category: the root holds a.txt and x.txt.txt and so has 2. Names lose
    // their whole ending, x.txt.txt becoming x, while paths keep it.
    ASSERT_TRUE(QLRDataPacker().CreateQlrDataContentFileData(folder, message));
    std::ifstream file(folder / "qlr_content.json");
    EXPECT_EQ(
        std::string(std::istreambuf_iterator(file), {}),
        R"({"package_name":"content","compress":true,"categories":[{"category":"","count":2},{"category":"lv","count":2}],)"
        R"("resources":[{"name":"qlr_content","path":"/qlr_content.json"},{"name":"a","path":"/a.txt"},)"
        R"({"name":"x","path":"/x.txt.txt"},{"name":"lv/1","path":"/lv/1.bytes"}]})");

    const QLRDataPacker packer;
    EXPECT_FALSE(packer.PackData(output, output / "nowhere", output, message));
    EXPECT_EQ(message, "Wrong QlrData Directory");
    EXPECT_FALSE(packer.PackData(output / "nowhere", folder, output, message));
    EXPECT_EQ(message, "Wrong QlrPacker Directory");
    EXPECT_FALSE(packer.PackData(folder, folder, output, message));
    EXPECT_EQ(message, "Can't Find QlrPacker");
    // A packer that only fails, to show that its output becomes the message, line end included.
    // The first argument it gets is -i. A file written by a stream can't be run, hence the
    // permissions.
    Write("tool/qlrpacker.sh", "#!/bin/sh\necho \"usage of $1\"\nexit 2\n");
    fs::permissions(folder / "tool/qlrpacker.sh", fs::perms::owner_all);
    EXPECT_FALSE(packer.PackData(folder / "tool", folder, output, message));
    EXPECT_EQ(message, "usage of -i\n");
}

/// One that no packer would make.
Bytes MakePackage(QLRFileHeader header, const std::vector<QLRResourceHeader>& resources, std::string_view data) {
    header.data_type = QLRDataType::TYPE_UNCOMPRESSED;
    // Adds to the given count, so that a case can declare more than the package holds: 0xffffffff
    // with an empty table stays 0xffffffff.
    header.resources_count += static_cast<std::uint32_t>(resources.size());
    std::string package(reinterpret_cast<const char*>(&header), sizeof(header));
    package.append(reinterpret_cast<const char*>(resources.data()), resources.size() * sizeof(QLRResourceHeader));
    return ToBytes(package.append(data));
}

TEST(PackagesTest, FailuresHaveTheirReasons) {
    // Entry 150 of 200 is the one to find. Its offset 2 and length 3 count from the end of the
    // table, so "abcdefg" gives "cde".
    std::vector<QLRResourceHeader> many(200);
    many[150] = {7, 2, 3};
    struct Case {
        Bytes package;
        const char* message;
    };
    for (const auto& [bytes, message] : {
             // An empty message stands for success. With {7, 1, 0xffffffff} the resource starts at
             // 1 of 4 bytes, so 3 can be read; {7, 4, 1} starts where the data ends. Counts of
             // 0xffffffff must be refused although their size in bytes no longer fits 32 bits.
             Case{Bytes(12), "provided stream is too small to contain a valid header"},
             Case{MakePackage({}, {}, ""), "ResourceNotFound"},
             Case{MakePackage({.resource_definition = 2021}, {}, ""),
                  "provided stream is not a valid QLR file. header.resource_definition. has: 2021, valid: 2020"},
             Case{MakePackage({.format_verison = 1}, {}, ""),
                  "provided stream is not a valid QLR file. header.format_version. has: 1, valid: 1000"},
             Case{MakePackage({.categories_count = 1}, {}, "12345"),
                  "provided stream is too small to contain declared categories count"},
             Case{MakePackage({.categories_count = 0xffffffff}, {}, ""),
                  "provided stream is too small to contain declared categories count"},
             Case{MakePackage({.resources_count = 0xffffffff}, {}, "1"),
                  "provided stream is too small to contain declared resources count"},
             Case{MakePackage({}, {{1, 0, 4}}, "\\7\\0\\0\\0"), "ResourceNotFound"},
             Case{MakePackage({}, {{7, 4, 1}}, "abcd"), "provided stream is too small to contain declared resource"},
             Case{MakePackage({}, {{7, 1, 0xffffffff}}, "abcd"),
                  "read bytes count not equals to required for resource. read: 3, req: 4294967295"},
             Case{MakePackage({}, many, "abcdefg"), ""},
         }) {
        Bytes found;
        QlrFailMessage fail;
        EXPECT_EQ(Reader::TryGetBytes(bytes, 7u, found, fail), *message == 0);
        EXPECT_EQ(fail.GetAsStringMessage(), message);
        EXPECT_EQ(found, *message ? Bytes() : ToBytes("cde"));
        // The others say less, but find no more.
        QuickQlrPackageParser parser;
        EXPECT_EQ(parser.Initialize(bytes) && parser.ResourceBytes(7u), *message == 0) << message;
    }
    Bytes found;
    QlrFailMessage fail;
    EXPECT_FALSE(Reader::TryGetBytes(fs::path("no/such.qlr"), 7u, found, fail));
    EXPECT_EQ(fail.Reason, QlrFailReason::PackageNotFound);
    EXPECT_FALSE(Reader::TryGetBytes(fs::path(std::string(5000, 'x')), 7u, found, fail));
    EXPECT_FALSE(Reader::TryGetBytes(fs::path(), 7u, found, fail));
    EXPECT_EQ(fail.Reason, QlrFailReason::InvalidPackageName);
    // The name is checked before the file is looked for, since that is missing too.
    EXPECT_FALSE(Reader::TryGetBytes(fs::path("no/such.qlr"), "", found, fail));
    EXPECT_EQ(fail.Reason, QlrFailReason::InvalidResourceName);
}

TEST_F(PackedTest, DamageIsAFailureAndNeverMore) {
    Write("a.txt", "some text that is packed");
    Write("b/c.txt", std::string(1000, 'c'));
    const Bytes good = Pack();
    const auto readAll = [&](const Bytes& package) {
        QLRPackageParser parser;
        Bytes bytes;
        QlrFailMessage fail;
        const bool found = parser.Initialize(package) && parser.ResourceBytes("a") && parser.ResourceBytes("b/c");
        // Both ways of reading must agree on each package, also on the damaged ones, whose result
        // the loop below ignores.
        EXPECT_EQ(Reader::TryGetBytes(package, "a", bytes, fail) && Reader::TryGetBytes(package, "b/c", bytes, fail),
                  found);
        return found;
    };
    ASSERT_TRUE(readAll(good));
    // Each shorter piece fails, from the empty one up, so even the last byte counts.
    for (std::size_t size = 0; size < good.size(); ++size)
        EXPECT_FALSE(readAll(Bytes(good.begin(), good.begin() + size)));
    engine::Random random(1);
    for (int i = 0; i < 5000; ++i) {
        Bytes damaged = good;
        // About half of the hits fall into the first 60 bytes. A hit may write the value that was
        // there already, so a damaged package can still be readable, and only the agreement inside
        // readAll is checked.
        for (int hits = random.between(1, 4); hits > 0; --hits)
            damaged[random.below(random.below(2) ? 60 : static_cast<std::uint32_t>(good.size()))] =
                std::byte(random.below(256));
        readAll(damaged);
    }
}

TEST_F(PackedTest, NothingIsUnpackedOutsideTheFolder) {
    // Both entries share one resource. From output/unpacked the first path leads to output/up.txt,
    // outside the target, and the second stays inside. The first is refused and makes the result
    // false, but the second is still written.
    const std::string description =
        R"({"resources":[{"name":"up","path":"/../up.txt"},{"name":"up","path":"/in/up.txt"}]})";
    const auto length = static_cast<std::uint32_t>(description.size());
    QLRPackageParser parser;
    // The data is the description followed by one x, so "up" begins at length and is 1 long.
    ASSERT_TRUE(parser.Initialize(MakePackage(
        {}, {{HashValue::Hash("qlr_content"), 0, length}, {HashValue::Hash("up"), length, 1}}, description + "x")));
    EXPECT_FALSE(parser.UnpackByContentFile(output / "unpacked"));
    EXPECT_TRUE(fs::exists(output / "unpacked/in/up.txt"));
    EXPECT_FALSE(fs::exists(output / "up.txt"));
}

}  // namespace
