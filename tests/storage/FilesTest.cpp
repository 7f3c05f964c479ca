/*
 * Checks checksums, hashes, encryption and the stores that keep values in files or preferences.
 * Fixed digests and ciphertexts tie the results to the standards, and round trips tie writing to
 * reading. The fixture starts an application for each test and offers its data folder, where the
 * tests place files that the storage classes then read. The two tests of encryption work on bytes
 * in memory and need no application. Stores of different kinds run through the same steps by way
 * of their common interface, so a change to one has to keep the contract of all.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/platform/Files.h"
#include "storage/files/CrcCalculator.h"
#include "storage/files/CryptoProvider.h"
#include "storage/files/FileDataProviders.h"
#include "storage/files/HashUtils.h"

using namespace quillora;
using namespace quillora::data_management;
using namespace quillora::crypto;
namespace fs = std::filesystem;

namespace {

Bytes bytesOf(std::string_view text) {
    const auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
}

class Files : public testing::Test {
protected:
    // Must stay above folder: members are initialised in the order of their declaration, and
    // folder is taken from the settings of app.
    engine::Application app;
    const fs::path folder = app.settings().data;
};

TEST_F(Files, AreCheckedAgainstTheirCrc) {
    // The checksum of these nine digits is the usual check value of CRC-32, so it fixes
    // polynomial, bit order and final inversion at once.
    EXPECT_EQ(CrcCalculator::GetCrc(bytesOf("123456789")), 0xCBF43926u);
    // Nothing, a single byte, 2^19 bytes and one byte more, so that a file read in blocks also has
    // to end just on and just after such an edge.
    for (const std::size_t size : {0, 1, 524288, 524289}) {
        const Bytes content(size, std::byte{7});
        engine::NewFile(folder / "content", content).putInPlace();
        const auto crc = CrcCalculator::GetCrc(content);
        EXPECT_EQ(CrcCalculator::GetCrc(folder / "content"), crc);
        EXPECT_TRUE(CrcValidator::IsFileValidAsync(folder / "content", crc).get());
        EXPECT_FALSE(CrcValidator::IsFileValid(folder / "content", crc + 1));
    }
    // A file that isn't there is an exception and not a false result, so a caller can tell it from
    // a file with the wrong checksum.
    EXPECT_THROW(CrcValidator::IsFileValid(folder / "missing", 0), std::system_error);
    std::stop_source stop;
    // Requested before the call, so the outcome doesn't depend on how fast the file is read.
    stop.request_stop();
    EXPECT_THROW(CrcCalculator::GetCrcAsync(folder / "content", stop.get_token()).get(), std::system_error);
}

TEST_F(Files, AreToldApartByTheirHash) {
    EXPECT_EQ(HashUtils::GetHashUtf8Encoding("abc", HashAlgorithmType::MD5), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(HashUtils::GetHashUtf8Encoding("abc", HashAlgorithmType::SHA1),
              "a9993e364706816aba3e25717850c26c9cd0d89d");
    // Of the bytes 61 00 62 00.
    EXPECT_EQ(HashUtils::GetHashUnicodeEncoding("ab", HashAlgorithmType::MD5),
              HashUtils::GetHashUtf8Encoding(std::string_view("a\0b\0", 4), HashAlgorithmType::MD5));
    // One byte more than a group of four, so the blank that the last argument asks for shows up
    // once. The first byte, 01, shows that leading zeros stay.
    const Bytes five{std::byte{1}, std::byte{0xAB}, std::byte{0xCD}, std::byte{0xEF}, std::byte{0x10}};
    EXPECT_EQ(HashUtils::HashToString(five, false, true), "01ABCDEF 10");
    EXPECT_EQ(HashUtils::HashToString(five, true, false), "01abcdef10");

    const fs::path files = folder / "hashed";
    // A folder that doesn't exist yields no result at all, which differs from the empty result of
    // an empty folder.
    EXPECT_EQ(HashUtils::GetHashAllFilesInDirectory(files, HashAlgorithmType::MD5), std::nullopt);
    fs::create_directories(files);
    for (const auto& [name, text] : {std::pair("a", "same"), {"b", "same"}, {"c", "other"}})
        engine::NewFile(files / name, bytesOf(text)).putInPlace();
    EXPECT_TRUE(HashUtils::CompareFilesByHash(files, "a", "b", HashAlgorithmType::SHA256));
    EXPECT_FALSE(HashUtils::CompareFilesByHash(files, "a", "c", HashAlgorithmType::SHA256));
    // Two files that can't be read don't count as equal, even under the same name.
    EXPECT_FALSE(HashUtils::CompareFilesByHash(files, "missing", "missing", HashAlgorithmType::SHA256));
    // Counts files and not distinct hashes: a and b share one hash and still make two entries.
    EXPECT_EQ(HashUtils::GetHashAllFilesInDirectory(files, HashAlgorithmType::MD5)->size(), 3u);
}

TEST(Crypto, GivesBackWhatItEncrypted) {
    const AesCryptoProvider crypto("password"), same("password"), other("Password");
    // Sizes around the AES block of 16 bytes.
    for (const std::size_t size : {1, 15, 16, 17}) {
        const Bytes clear(size, std::byte{42}), cipher = crypto.EncryptBytes(clear);
        // Padding is added even to full blocks: 15 bytes become 16, but 16 become 32, just as 17
        // do.
        EXPECT_EQ(cipher.size(), (size / 16 + 1) * 16);
        EXPECT_EQ(same.DecryptBytes(cipher), clear);
        // The same password and content give the same cipher from either provider, which the fixed
        // results further down rely on.
        EXPECT_EQ(same.EncryptBytes(clear), cipher);
    }
    for (const std::string text : {"a", "ab", "abc", "Ünïcode 🎲"})
        EXPECT_EQ(crypto.GetDecryptedString(crypto.GetEncryptedString(text)), text);
    // A wrong password must surface as an exception and not as garbled text.
    EXPECT_THROW(other.DecryptString(crypto.EncryptString("a text")), std::runtime_error);
    EXPECT_THROW(crypto.EncryptString(""), std::invalid_argument);
    EXPECT_THROW(crypto.GetDecryptedString("no Base64!"), std::invalid_argument);
    EXPECT_THROW(AesCryptoProvider("password", Bytes(7)), std::invalid_argument);
    // If zeros could occur among 255 random bytes, about 63 of 100 runs would contain one, so this
    // loop would soon notice.
    for (const std::byte byte : CryptoProviderBase::GetSalt(255)) EXPECT_NE(byte, std::byte{0});
    EXPECT_EQ(MockCryptoProvider().GetEncryptedString("clear"), "clear");

    // From another implementation of the same standards.
    const AesCryptoProvider salted("password", bytesOf("saltsalt"));
    // Nine characters fill one padded block of 16 bytes, hence 24 characters of Base64. The value
    // depends on password, salt and key derivation, so a change to any of these makes stored data
    // unreadable.
    EXPECT_EQ(salted.GetEncryptedString("crossword"), "/PvpDeY/IOt528cg71DbgQ==");
}

TEST(Crypto, TakesTheCipherThatFitsTheKey) {
    const Bytes clear = bytesOf("crossword"), iv = bytesOf("0123456789abcdef");
    const auto key = [](std::size_t size) { return Bytes(size, std::byte{'k'}); };
    // Key lengths in bytes of AES-128, AES-192 and AES-256, each with the one block that it makes
    // of the nine bytes.
    const std::pair<std::size_t, const char*> ciphers[] = {{16, "dc3d0ce7a13f7dff320c5146fefba5f3"},
                                                           {24, "88fbb0a56f8daa93b5d2c5f5c4e925ed"},
                                                           {32, "7e736cb632e95e8356d42ef86ba57bb0"}};
    for (const auto& [size, expected] : ciphers) {
        const Bytes cipher = AesCryptoProvider::EncryptBytes(clear, key(size), iv);
        EXPECT_EQ(HashUtils::HashToString(cipher, true, false), expected);
        EXPECT_EQ(AesCryptoProvider::DecryptBytes(cipher, key(size), iv), clear);
    }
    // A key of another length is refused, not cut or filled up to the nearest one that fits.
    EXPECT_THROW(AesCryptoProvider::EncryptBytes(clear, key(17), iv), std::invalid_argument);
}

TEST_F(Files, KeepBlocksOfBytesBelowTheirFolder) {
    FileBinaryDataProvider store(FileDataType::OpsContent, "module/levels");
    EXPECT_EQ(store.GetData("1/level"), std::nullopt);
    EXPECT_TRUE(store.SaveData("1/level", bytesOf("content")));
    EXPECT_EQ(store.GetData("1/level"), bytesOf("content"));
    EXPECT_TRUE(fs::exists(store.GetSaveKey("1/level")));
    // An empty block is a value of its own: it reads back as empty bytes, whereas a key never
    // saved reads as nullopt.
    EXPECT_TRUE(store.SaveData("1/level", {}));
    EXPECT_EQ(store.GetData("1/level"), Bytes());
    EXPECT_TRUE(store.RemoveData("1/level"));
    // Removing what is already gone succeeds, as the result is about the state afterwards.
    EXPECT_TRUE(store.RemoveData("1/level"));
    // These leave the folder or name the folder itself once resolved: "a/../../outside" becomes
    // "../outside", and "a/.." becomes ".". Saving and removing answer false, while asking for the
    // path throws.
    for (const std::string key : {"../outside", "a/../../outside", "/tmp/outside", "", ".", "a/.."}) {
        EXPECT_FALSE(store.SaveData(key, bytesOf("x"))) << key;
        EXPECT_FALSE(store.RemoveData(key)) << key;
        EXPECT_THROW(store.GetSaveKey(key), std::invalid_argument) << key;
    }
    EXPECT_THROW(FileBinaryDataProvider(static_cast<FileDataType>(7), ""), std::invalid_argument);
}

TEST_F(Files, KeepSettings) {
    const auto json = std::make_shared<json::CorvaneJsonProvider>();
    const auto crypto = std::make_shared<AesCryptoProvider>("password");
    // Only the packed and the secret store get their folders made here; the plain one has to cope
    // without.
    fs::create_directories(folder / "packed");
    fs::create_directories(folder / "secret");
    BinaryFileDataProvider plain(folder / "plain");
    CompressedBinaryFileDataProvider packed(folder / "packed");
    EncryptedFileDataProvider secret(json, crypto, folder / "secret", "dat");
    // The steps end with DeleteAll(), so each store leaves nothing behind for the checks below.
    for (IPathDataProvider* store : std::initializer_list<IPathDataProvider*>{&plain, &packed, &secret}) {
        EXPECT_EQ(store->GetValue("number", 7), 7);
        store->SetValue("number", 42);
        store->SetValue("half", 0.5);
        store->SetValue("texts", std::vector<std::string>{"a", "b"});
        store->SetValue("letter", u'É');
        EXPECT_EQ(store->GetValue<int>("number"), 42);
        EXPECT_EQ(store->GetValue<double>("half"), 0.5);
        EXPECT_EQ(store->GetValue<std::vector<std::string>>("texts"), (std::vector<std::string>{"a", "b"}));
        EXPECT_EQ(store->GetValue<char16_t>("letter"), u'É');
        EXPECT_EQ(store->GetValueByFullPath<int>(store->GetPath("number")), 42);
        store->Delete("number");
        EXPECT_FALSE(store->HasKey("number"));
        store->DeleteAll();
        EXPECT_FALSE(store->HasKey("half"));
        EXPECT_FALSE(store->HasKey(""));
    }
    for (IDataProvider* store : std::initializer_list<IDataProvider*>{&plain, &packed}) {
        store->SetValue("nothing", "");
        // The default stands for an absent key only, so an empty text that was stored must come
        // back as empty.
        EXPECT_EQ(store->GetValue<std::string>("nothing", "default"), "");
    }
    secret.SetValue("number", 42);
    // The file holds the encrypted JSON text of the value, under the key with the given extension
    // added.
    EXPECT_EQ(crypto->DecryptString(engine::loadFile(folder / "secret/number.dat")), "42");
    const Bytes five = CompressedBinaryFileDataProvider::SerializeToBytes(5);
    EXPECT_EQ(CompressedBinaryFileDataProvider::DeserializeBytes<int>(five), 5);

    // What is damaged, and what is no text at all.
    const Bytes damaged{std::byte{0xFF}, std::byte{0}, std::byte{'x'}};
    for (const IDataProvider* store : std::initializer_list<const IDataProvider*>{&plain, &packed}) {
        // Overwrites the file behind the back of the store. The cast to a reference throws if a
        // store has no paths, so no null pointer needs checking.
        engine::replaceFile(dynamic_cast<const IPathDataProvider&>(*store).GetPath("number"), damaged);
        EXPECT_EQ(store->GetValue("number", 7), 7);
    }
    EXPECT_EQ(CompressedBinaryFileDataProvider::DeserializeBytes(damaged, 7), 7);
    // Bytes are handed out as they lie in the plain file, so content that is no valid number can
    // still be read this way.
    EXPECT_EQ(plain.GetValue<Bytes>("number"), damaged);
    packed.SetValue("number", damaged);
    EXPECT_EQ(packed.GetValue<Bytes>("number"), damaged);
    engine::replaceFile(secret.GetPath("number"), damaged);
    // Unlike the other two, the encrypted store doesn't fall back to the default when its file is
    // damaged.
    EXPECT_THROW(secret.GetValue("number", 7), std::runtime_error);

    EncryptedFileDataProvider assets(json, crypto, app.settings().assets[0] / "storage_test", "");
    EXPECT_EQ(assets.GetValue("", 7), 7);
    assets.SetValue("never", 1);
    // Writing below the assets has no effect and raises no error, so only asking for the key shows
    // it.
    EXPECT_FALSE(assets.HasKey("never"));
    EXPECT_NO_THROW(EncryptedFileDataProvider(json, crypto, folder, "").SetValue("", 1));
    EXPECT_THROW(EncryptedFileDataProvider(json, nullptr, folder, ""), std::invalid_argument);
    EXPECT_THROW(BinaryFileDataProvider(""), std::invalid_argument);
}

TEST_F(Files, LeaveNothingReadableInTheEncryptedPreferences) {
    const auto json = std::make_shared<json::CorvaneJsonProvider>();
    EncryptedPrefsDataProvider secret(json, std::make_shared<AesCryptoProvider>("password"));
    EXPECT_EQ(secret.GetValue("number", 7), 7);
    secret.SetValue("number", 41);
    // Written twice, so that the second value has to find and replace the first.
    secret.SetValue("number", 42);
    EXPECT_EQ(secret.GetValue<int>("number"), 42);
    EXPECT_TRUE(secret.HasKey("number"));
    // Read without decryption, the preferences don't even show the name of the key.
    EXPECT_FALSE(PlayerPrefsDataProvider(json).HasKey("number"));
    secret.Delete("number");
    EXPECT_FALSE(secret.HasKey("number"));
    EXPECT_THROW(secret.GetValue<int>(""), std::invalid_argument);
    EXPECT_THROW(secret.SetValue("text", ""), std::invalid_argument);
}

}  // namespace
