/*
 * Fixes the binary form of records byte by byte and checks how reading copes with other field
 * lists, cut data and hostile counts. Each test record lists its fields and their numbers in a
 * `record` constant; written() and read() pass it through GeneratedContainer, and hex() and
 * fromHex() turn bytes into comparable text and back. The data consists of a header of 19 bytes, a
 * description of the classes, a marker byte and the content. Fields are matched by number through
 * the description, so members may come, go or move while data already written stays readable.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/platform/Files.h"
#include "platform/standin/Journal.h"
#include "storage/SavedGame.h"
#include "storage/record/NimboSerializer.h"
#include "storage/record/SerializationFacade.h"

// The function that libFuzzer calls with each input, declared here so that a normal test run can
// replay stored inputs through it.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);

using namespace quillora;
using namespace quillora::storage;

namespace {

// Two digits for each byte, so byte n of the data starts at character 2 * n; the offsets in the
// tests below count on that.
std::string hex(std::span<const std::byte> bytes) {
    std::string text;
    for (auto byte : bytes) text += fmt::format("{:02X}", std::to_integer<int>(byte));
    return text;
}
// Expects an even number of hex digits. A single digit left at the end would become a byte of its
// own, and anything else makes stoi throw.
Bytes fromHex(std::string_view text) {
    Bytes bytes;
    for (std::size_t i = 0; i < text.size(); i += 2)
        bytes.push_back(std::byte(std::stoi(std::string(text.substr(i, 2)), nullptr, 16)));
    return bytes;
}

template <Record R>
Bytes written(const R& record) {
    return GeneratedContainer<R>::SerializeContainer(record);
}
template <Record R>
R read(const Bytes& bytes) {
    // value() throws when reading succeeded without yielding a record, which can happen with
    // tolerant records.
    return GeneratedContainer<R>::DeserializeContainer(bytes).value();
}
/// Why the record can't be read; empty when it can.
template <Record R>
std::string failure(const Bytes& bytes) {
    std::optional<R> record;
    std::string error;
    return GeneratedContainer<R>::DeserializeContainerSafe(bytes, record, &error) ? "" : error;
}

// The defaults are the values that exampleBytes spells out. Number 3 is left free, which a test
// below uses for a field that this record doesn't know.
struct Example {
    bool flag = true;
    std::string text = "abc";
    std::vector<std::uint32_t> numbers{5, 6};

    static constexpr auto record = describe(ContainerId{7}, ClassId{1}, "Example", field<1>(&Example::flag),
                                            field<2>(&Example::text), field<4>(&Example::numbers));
};
// In the header, 0700 is the container, 13000000 the offset 19 of the description, 0900 its
// length, 1C000000 the offset 28 = 19 + 9 of the marker and 10000000 the 16 bytes of content after
// it. The description says: class 1 with 3 fields, namely 1 of type C8 (bool), 2 of D0 (text) and
// 4 of D2 CD (list of 32-bit numbers). Then come the marker 01, true, the text with its length in
// two bytes, and the list with its count. Numbers are stored low byte first.
const auto exampleBytes =
    "010700010013000000"
    "09001C000000"
    "10000000"
    "010301C802D004D2CD"
    "01"
    "01"
    "0300616263"
    "02000500000006000000";

TEST(Record, IsWrittenByteForByte) {
    EXPECT_EQ(hex(written(Example())), exampleBytes);
    // Nested classes are described once, where the walk from the root first meets them.
    const auto game = hex(written(test::SavedGame::withMatches(2)));
    EXPECT_EQ(game.substr(0, 2 * 9), "010800010013000000");
    // 4C00 is 76, the length of the description: 6 bytes for SavedGame, 29 for Match, 24 for
    // MatchCounters and 17 for LastMove. Two matches don't make it longer, as only classes are
    // described.
    EXPECT_EQ(game.substr(2 * 9, 4), "4C00");
    // Class 15 with one field, number 1: a dictionary (D3) from text (D0) to class 14. The
    // description of class 14 follows at once.
    EXPECT_EQ(game.substr(2 * 19, 2 * 7),
              "0F0101D3D00E"
              "0E");
}

enum class Mood : std::uint8_t { Calm, Angry = 7 };

struct Part {
    std::int16_t weight = -1;
    static constexpr auto record = describe(ClassId{9}, "Part", field<3>(&Part::weight));
};
struct Base {
    std::uint8_t inherited = 1;
    static constexpr auto record = describe(ClassId{2}, "Base", field<1>(&Base::inherited));
};
// One member for each kind the format knows, with values whose bytes are easy to tell apart. The
// members of the base are appended after its own, so the inherited field 1 comes last in
// description and content.
struct Everything : Base {
    Mood mood = Mood::Angry;
    std::int32_t negative = -2;
    float one = 1.f;
    char16_t letter = u'É';
    std::int64_t big = -1;
    std::vector<std::uint8_t> bytes{1, 2};
    std::vector<bool> flags{true, false};
    std::vector<std::vector<std::uint16_t>> nested{{1}, {}, {2, 3}};
    Dictionary<std::string, Part> parts{{"b", {5}}, {"a", {6}}};
    std::vector<std::shared_ptr<Part>> shared{std::make_shared<Part>()};
    std::optional<std::string> absent, empty = "";

    static constexpr auto record =
        describe(ContainerId{1}, ClassId{1}, "Everything", field<10>(&Everything::mood),
                 field<11>(&Everything::negative), field<12>(&Everything::one), field<13>(&Everything::letter),
                 field<14>(&Everything::big), array<15>(&Everything::bytes), field<16>(&Everything::flags),
                 field<17>(&Everything::nested), field<18>(&Everything::parts), field<19>(&Everything::shared),
                 field<20>(&Everything::absent), field<21>(&Everything::empty))
            .inherits(Base::record);
};

TEST(Record, HoldsEveryKindOfMember) {
    const auto bytes = written(Everything());
    // The class has 0D = 13 fields, 12 of its own and one inherited. Bytes of C8 and above are
    // built-in types, smaller ones are classes: field 18 reads D3 D0 09, a dictionary from text to
    // class 9, which is described at the end.
    const std::string description =
        "010D"
        "0AC9"
        "0BCC"
        "0CD5"
        "0DD4"
        "0ECE"
        "0FD1C9"
        "10D2C8"
        "11D2D2CB"
        "12D3D009"
        "13D209"
        "14D0"
        "15D0"
        "01C9"
        "090103CA";
    // In the order of the fields. Lists, arrays, dictionaries and texts start with a count of two
    // bytes, so the nested list {{1}, {}, {2, 3}} gives 0300, then 0100 0100, then 0000, then 0200
    // 0200 0300.
    const std::string content =
        "07"
        "FEFFFFFF"
        "0000803F"
        "C900"
        "FFFFFFFFFFFFFFFF"
        "02000102"
        "02000100"
        "0300"
        "01000100"
        "0000"
        "020002000300"
        "0200"
        "0100620500"
        "0100610600"
        "0100FFFF"
        "0000"
        "0000"
        "01";
    // Skips the 19 bytes of the header; the 01 between the two parts is the marker.
    EXPECT_EQ(hex(bytes).substr(2 * 19), description + "01" + content);

    Everything other;
    other.parts.clear(), other.shared.clear(), other.nested.clear(), other.absent = "x", other.inherited = 0;
    const auto copy = read<Everything>(bytes);
    EXPECT_EQ(hex(written(copy)), hex(bytes));
    // A dictionary keeps the order in which its keys were added, here "b" before "a", also when
    // written and read.
    EXPECT_EQ(copy.parts.begin()->key(), "b");
    EXPECT_FALSE(copy.empty) << "empty is stored like absent";
}

// The same record in a later version of the program: `text` and `old` are gone, `gained` is new, `kept` has moved.
struct Older {
    std::string text = "abc";
    std::vector<Part> old{{1}, {2}};
    Dictionary<std::string, std::vector<Part>> deep{{"k", {{3}}}};
    std::uint32_t kept = 42;
    static constexpr auto record = describe(ContainerId{1}, ClassId{1}, "Older", field<1>(&Older::text),
                                            field<2>(&Older::old), field<3>(&Older::deep), field<4>(&Older::kept));
};
struct Newer {
    std::string gained = "default";
    std::uint32_t kept = 0;
    static constexpr auto record =
        describe(ContainerId{1}, ClassId{1}, "Newer", field<5>(&Newer::gained), field<4>(&Newer::kept));
};

TEST(Record, IsReadByOtherVersions) {
    // Newer doesn't know the fields 1 to 3 and has to step over them by their described types to
    // reach `kept`, number 4. Field 5 isn't in the data, so `gained` keeps its default.
    const auto later = read<Newer>(written(Older()));
    EXPECT_EQ(later.kept, 42u);
    EXPECT_EQ(later.gained, "default");
    const auto earlier = read<Older>(written(Newer{"new", 43}));
    EXPECT_EQ(earlier.kept, 43u);
    // Members that the data doesn't mention keep what the default constructor gave them, here the
    // two parts.
    EXPECT_EQ(earlier.old.size(), 2u);

    // Only the length of the description counts in the header, and what follows the root record is nobody's.
    auto bytes = written(Older());
    // The low bytes of the container, of the number after it, of the two offsets and of the
    // content length. Bytes 9 and 10, the length of the description, stay right.
    for (int i : {1, 3, 5, 11, 15}) bytes[i] = std::byte{99};
    bytes.resize(bytes.size() + 10);
    EXPECT_EQ(read<Newer>(bytes).kept, 42u);
    EXPECT_EQ(read<Older>(bytes).kept, 42u);
}

// Its content ends in the bytes 01 01 02 01, two pairs of key and value, so the last byte but one
// is the second key.
struct Keys {
    Dictionary<std::uint8_t, bool> keys{{1, true}, {2, true}};
    static constexpr auto record = describe(ContainerId{1}, ClassId{1}, "Keys", field<1>(&Keys::keys));
};

TEST(Record, TellsWhyItCannotBeRead) {
    // Start and end of a header; each case below puts the two bytes with the length of its
    // description in between.
    const std::string header = "010100010013000000", pointers =
                                                         "000000000000"
                                                         "0000";
    struct Case {
        std::string bytes, error;
    } cases[] = {
        {"02", "[Serializer] Required version not equal to supported. required 2"},
        {header + "0000" + pointers + "05",
         "ExampleGeneratedContainer. DeserializeContent. wrong marker. has: 5, wait: 1"},
        {header + "0000" + pointers + "01", "[Serializer] Can't find deserialization description for type 'Example'"},
        {header + "0400" + pointers +
             "01010332"
             "01",
         "NimboSerializer.SkipCustomTypeItemV2 Try skip unknown type with id: '50'"},
    };
    for (const auto& [bytes, error] : cases) EXPECT_EQ(failure<Example>(fromHex(bytes)), error);

    auto twice = written(Keys());
    // Turns the second key from 2 into 1. Reading refuses this instead of silently dropping one of
    // the values.
    twice[twice.size() - 2] = std::byte{1};
    EXPECT_EQ(failure<Keys>(twice), "[Serializer] A dictionary holds the same key twice");

    // Cut anywhere, and read by the version that wrote it and by another one.
    for (const Bytes& whole : {written(Older()), written(Everything())})
        for (std::size_t size = 0; size < whole.size(); ++size) {
            const Bytes cut(whole.begin(), whole.begin() + size);
            EXPECT_EQ(failure<Older>(cut), "[Serializer] The data ends before its last value") << size;
        }
}

TEST(Record, CannotBeMadeToExhaustTheMachine) {
    const std::string start = "010100010013000000", pointers =
                                                        "00000000"
                                                        "00000000";
    // Class 2 holds itself; then a list of lists of lists ...; then 100 classes of 255 fields of the next one each.
    std::string endless =
                    "0101"
                    "0902"
                    "0201"
                    "0102",
                lists =
                    "0101"
                    "09",
                classes =
                    "0101"
                    "0902";
    // Nesting without end in the description: each D2 opens one more list, which would exhaust the
    // stack if every level were a call.
    for (int i = 0; i < 30000; ++i) lists += "D2";
    for (int id = 2; id < 100; ++id) {
        // Each class has 255 fields of the next class, so visiting all of them would take 255
        // times longer with every class, although the data has no bytes for them.
        classes += fmt::format("{:02X}FF", id);
        for (int i = 0; i < 255; ++i) classes += fmt::format("{:02X}{:02X}", i, id + 1);
    }
    classes += "6400";
    for (const auto& description : {endless, lists + "C8", classes}) {
        const auto length = description.size() / 2;
        // The length goes in low byte first: for the lists, 3 + 30000 + 1 = 30004 = 0x7534 becomes
        // 3475.
        auto bytes = start + fmt::format("{:02X}{:02X}", length & 255, length >> 8) + pointers + description + "01";
        // Read as counts, each 0100 is a list with one element, so the data keeps feeding the
        // nested lists.
        for (int i = 0; i < 40000; ++i) bytes += "0100";
        // Which error it is doesn't matter; reading has to come back with one, in reasonable time
        // and memory.
        EXPECT_NE(failure<Example>(fromHex(bytes)), "") << description.substr(0, 20);
    }

    // A list of 20,000 records of a class without fields: more memory than data, and worse with lists inside lists.
    const std::string bytes = start + "0700" + pointers +
                              "010102D209"
                              "0900"
                              "01"
                              "204E" +
                              std::string(40000, '0');
    // The count 204E is 20000. As the class has no fields, its elements use up no data, so the
    // check against the end of the data alone wouldn't stop them from filling memory.
    EXPECT_NE(failure<Older>(fromHex(bytes)), "");
}

struct Limits {
    std::string text;
    std::vector<std::uint8_t> bytes;
    std::vector<std::string> list;
    std::unique_ptr<Part> part = std::make_unique<Part>();
    static constexpr auto record = describe(ContainerId{1}, ClassId{1}, "Limits", field<1>(&Limits::text),
                                            array<2>(&Limits::bytes), field<3>(&Limits::list), field<4>(&Limits::part));
};

TEST(Record, WithstandsWhatTheFuzzerFound) {
    // The path is relative, so the test has to run from the root of the repository; without the
    // folder the iterator throws. The result of each input is ignored, as only a crash or a
    // sanitizer can fail here.
    for (const auto& file : std::filesystem::directory_iterator("tests/storage/fuzz/corpus")) {
        const Bytes bytes = engine::loadFile(file.path());
        LLVMFuzzerTestOneInput(reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size());
    }
}

TEST(Record, RefusesWhatTheFormatCannotHold) {
    // Lets the caller spoil an otherwise valid record, and returns the message with which writing
    // refuses it.
    const auto refusal = [](auto change) {
        Limits record;
        change(record);
        Bytes bytes;
        std::string error;
        EXPECT_FALSE(GeneratedContainer<Limits>::SerializeContainerSafe(record, bytes, &error));
        return error;
    };
    // Counts have two bytes, so 65535 is the highest. A length of 65536 would be stored as 0 and
    // make everything behind it unreadable.
    EXPECT_EQ(refusal([](auto& r) { r.text.resize(65536); }),
              "Try serialize too long string. length (bytes): 65536. limit: 65535");
    EXPECT_EQ(refusal([](auto& r) { r.bytes.resize(65536); }),
              "Try serialize too long byte[]. length: 65536. limit: 65535");
    EXPECT_EQ(refusal([](auto& r) { r.list.resize(70000); }),
              "Try serialize too long list. length: 70000. limit: 65535");
    // This record isn't tolerant, so a null part is an error and isn't replaced by a default one.
    EXPECT_EQ(refusal([](auto& r) { r.part = nullptr; }), "[Serializer] Try serialize null object of type 'Part'");

    Limits most;
    // Exactly the limit must still pass, for texts and for lists.
    most.text.assign(65535, 'x'), most.list.resize(65535);
    EXPECT_EQ(read<Limits>(written(most)).list.size(), 65535u);
}

struct TolerantPart {
    std::uint8_t value = 3;
    static constexpr auto record = describe(ClassId{2}, "TolerantPart", field<1>(&TolerantPart::value)).tolerant();
};
struct Tolerant {
    std::optional<TolerantPart> part;
    static constexpr auto record =
        describe(ContainerId{1}, ClassId{1}, "Tolerant", field<1>(&Tolerant::part)).tolerant();
};

TEST(Record, WhenTolerantWritesWhatIsAbsentAnewAndReports) {
    engine::Application app;
    const auto sent = [] { return platform::standin::Journal::Events("game_handled_exception"); };

    const auto bytes = written(Tolerant());
    // The absent part is written as a new TolerantPart, so its default 3 comes back instead of an
    // empty optional.
    EXPECT_EQ(read<Tolerant>(bytes).part->value, 3);
    ASSERT_EQ(sent().size(), 2u);  // the record is counted, then written
    EXPECT_EQ(sent()[0].at("source").asString(), "[NimboSerializer] NullRef type: TolerantPart");

    std::optional<Tolerant> record;
    // Tolerance ends with data that is cut: reading fails, and the failure is reported too.
    EXPECT_FALSE(GeneratedContainer<Tolerant>::DeserializeContainerSafe({}, record));
    ASSERT_EQ(sent().size(), 3u);
    EXPECT_EQ(sent()[2].at("object").asString(), "[Serializer] The data ends before its last value");
    // A header, an empty description and the marker. The same data makes Example fail, but here it
    // counts as success without a record, so callers have to check both.
    EXPECT_TRUE(GeneratedContainer<Tolerant>::DeserializeContainerSafe(fromHex("010100010013000000"
                                                                               "0000"
                                                                               "0000000000000000"
                                                                               "01"),
                                                                       record));
    EXPECT_FALSE(record) << "a class that isn't described is absent";
}

TEST(Record, TurnsBadTextIntoGoodText) {
    Example example{.text = "good Ünïcode 🎲, bad \xC3( \xED\xA0\x80 \xF0\x9F"};
    // Each byte that doesn't fit gives one U+FFFD: one for C3 without its second byte, three for
    // the encoded surrogate ED A0 80 and two for the cut F0 9F. The bracket after C3 is kept.
    EXPECT_EQ(read<Example>(written(example)).text, "good Ünïcode 🎲, bad \uFFFD( \uFFFD\uFFFD\uFFFD \uFFFD\uFFFD");
}

// The list of types is the whole set that the facade accepts.
class ModuleSerializer : public SerializationFacade<ModuleSerializer, Example, Older> {};

TEST(Record, IsKnownToItsModulesFacade) {
    Bytes bytes;
    std::optional<Example> example;
    std::optional<Newer> stranger;
    std::string error;
    EXPECT_TRUE(ModuleSerializer::TrySerialize(Example(), bytes));
    EXPECT_TRUE(ModuleSerializer::TryDeserialize(bytes, example));
    // Refused because of its type, before the content matters: Newer has the same container and
    // class numbers as Older, which is on the list.
    EXPECT_FALSE(ModuleSerializer::TryDeserialize(bytes, stranger, &error));
    EXPECT_EQ(error, "Type 'Newer' is not supported by 'ModuleSerializer' facade");
    EXPECT_TRUE(ModuleSerializer::IsTypeSupported(engine::typeOf<Older>()));
    EXPECT_FALSE(ModuleSerializer::IsTypeSupported(engine::typeOf<Newer>()));
}

TEST(Record, CanBeASingleValueWithoutAContainer) {
    Dictionary<std::uint32_t, std::uint32_t> variants{{1, 2}, {3, 4}}, read;
    // Neither header nor description, only the count and the pairs. The reader therefore has to
    // know the type exactly, and numbered fields can't bridge a difference.
    const Bytes bytes = NimboSerializer::Serialize(variants);
    EXPECT_EQ(hex(bytes),
              "0200"
              "01000000"
              "02000000"
              "03000000"
              "04000000");
    EXPECT_TRUE(NimboSerializer::TryDeserialize(bytes, read));
    EXPECT_EQ(*read.find(3), 4u);
    // Twelve bytes hold the count, the first pair and half of the second key.
    EXPECT_FALSE(NimboSerializer::TryDeserialize(std::span(bytes).first(12), read));
    // After a failure neither the first pair nor the entries from the earlier successful read are
    // left.
    EXPECT_TRUE(read.empty());
}

TEST(Dictionary, FindsItsKeysInTheOrderTheyWereAdded) {
    Dictionary<std::string, int> numbers;
    // Added from 999 down to 0, so the expected order is neither that of the numbers nor that of
    // the texts.
    for (int i = 999; i >= 0; --i) numbers[std::to_string(i)] = i;
    for (int i = 0; i < 1000; i += 2) EXPECT_TRUE(numbers.erase(std::to_string(i)));
    EXPECT_EQ(numbers.size(), 500u);
    // add() leaves an existing key alone and returns null; the loop below would notice a changed
    // value.
    EXPECT_EQ(numbers.add("7"), nullptr);
    int expected = 999;
    for (auto& [key, value] : numbers) {
        EXPECT_EQ(value, expected);
        // Looking up has to agree with walking after 500 removals, which leave gaps between the
        // remaining entries.
        EXPECT_EQ(*numbers.find(key), expected);
        expected -= 2;
    }
    EXPECT_FALSE(numbers.contains("8"));
}

}  // namespace
