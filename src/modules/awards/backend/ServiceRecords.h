#pragma once

// The bodies that go to the awards' services and come back.

#include <charconv>

#include "modules/awards/AwardModels.h"

namespace quillora::awards {

// clang-format off

struct AwardsCatalogRequestModel {
    std::vector<std::string> Ab;  ///< the player's test groups
    std::vector<std::string> Content;

    static constexpr auto record = describe(ContainerId{1}, ClassId{1}, "AwardsCatalogRequestModel",
        array<1>(&AwardsCatalogRequestModel::Ab), array<2>(&AwardsCatalogRequestModel::Content)).tolerant();
};

struct AwardsCatalogAwardMetaModel {
    std::uint32_t AwardId = 0;
    std::uint32_t SetId = 0;  ///< of a set, only the award of the highest weight is shown; 0 is none
    std::int16_t Weight = 0;
    std::string Type;                                   ///< the name of an `AwardBackendType`
    Dictionary<std::string, std::string> Localization;  ///< in the language of the request
    Dictionary<std::string, std::string> UiParams;

    /// None when it is missing, or no whole number.
    std::optional<int> UiNumber(const std::string& name) const {
        const std::string* text = UiParams.find(name);
        if (!text) return std::nullopt;
        int number = 0;
        const auto [end, error] = std::from_chars(text->data(), text->data() + text->size(), number);
        return error == std::errc() && end == text->data() + text->size() ? std::optional(number) : std::nullopt;
    }

    static constexpr auto record = describe(ClassId{5}, "AwardsCatalogAwardMetaModel",
        field<1>(&AwardsCatalogAwardMetaModel::AwardId), field<2>(&AwardsCatalogAwardMetaModel::SetId),
        field<3>(&AwardsCatalogAwardMetaModel::Weight), field<4>(&AwardsCatalogAwardMetaModel::Type),
        field<5>(&AwardsCatalogAwardMetaModel::Localization),
        field<6>(&AwardsCatalogAwardMetaModel::UiParams)).tolerant();
};

struct AwardsCatalogResponseAwardModel {
    std::string Res;                 ///< the folder of its pictures on the hosts
    std::vector<std::uint32_t> Crc;  ///< by `AwardResourceType`
    std::uint8_t Version = 0;
    AwardsCatalogAwardMetaModel Meta;

    std::uint32_t GetCrc(std::size_t index) const { return index < Crc.size() ? Crc[index] : 0; }

    static constexpr auto record = describe(ClassId{4}, "AwardsCatalogResponseAwardModel",
        field<1>(&AwardsCatalogResponseAwardModel::Res), array<2>(&AwardsCatalogResponseAwardModel::Crc),
        field<3>(&AwardsCatalogResponseAwardModel::Version),
        field<4>(&AwardsCatalogResponseAwardModel::Meta)).tolerant();
};

/// Also the file "Catalog".
struct AwardsCatalogResponseModel {
    std::vector<std::string> Cdn;  ///< the hosts of the pictures
    std::vector<AwardsCatalogResponseAwardModel> Content;

    static constexpr auto record = describe(ContainerId{2}, ClassId{3}, "AwardsCatalogResponseModel",
        array<1>(&AwardsCatalogResponseModel::Cdn), array<2>(&AwardsCatalogResponseModel::Content)).tolerant();
};

struct UserAwardsResponseAwardModel {
    std::uint32_t Id = 0;
    std::string Type;
    std::uint64_t ObtainedAt = 0;
    AwardParams AdditionalParams;

    static constexpr auto record = describe(ClassId{9}, "UserAwardsResponseAwardModel",
        field<1>(&UserAwardsResponseAwardModel::Id), field<2>(&UserAwardsResponseAwardModel::Type),
        field<3>(&UserAwardsResponseAwardModel::ObtainedAt),
        field<4>(&UserAwardsResponseAwardModel::AdditionalParams)).tolerant();
};

struct UserAwardsResponseModel {
    std::vector<UserAwardsResponseAwardModel> Awards;
    std::int64_t Timestamp = 0;  ///< the service's mark of this answer: sent back, it gets only what came later

    static constexpr auto record = describe(ContainerId{3}, ClassId{6}, "UserAwardsResponseModel",
        array<1>(&UserAwardsResponseModel::Awards), field<2>(&UserAwardsResponseModel::Timestamp)).tolerant();
};

struct UserClaimedAwardModel {
    std::uint32_t Id = 0;
    std::uint64_t ObtainedAt = 0;
    AwardParams AdditionalParams;

    static constexpr auto record = describe(ClassId{11}, "UserClaimedAwardModel",
        field<1>(&UserClaimedAwardModel::Id), field<2>(&UserClaimedAwardModel::ObtainedAt),
        field<3>(&UserClaimedAwardModel::AdditionalParams)).tolerant();
};

/// The awards to keep; in the answer, those that are kept.
struct UserClaimedAwardsModel {
    std::vector<UserClaimedAwardModel> Awards;

    static constexpr auto record = describe(ContainerId{4}, ClassId{7}, "UserClaimedAwardsModel",
        array<1>(&UserClaimedAwardsModel::Awards)).tolerant();
};

struct AwardsMigrationRequestModel {
    std::vector<std::string> LegacyAwardIds;

    static constexpr auto record = describe(ContainerId{6}, ClassId{12}, "AwardsMigrationRequestModel",
        array<1>(&AwardsMigrationRequestModel::LegacyAwardIds)).tolerant();
};

struct AwardsMigrationResponseAwardModel {
    std::uint32_t AwardId = 0;
    std::string LegacyAwardId;

    static constexpr auto record = describe(ClassId{13}, "AwardsMigrationResponseAwardModel",
        field<1>(&AwardsMigrationResponseAwardModel::AwardId),
        field<2>(&AwardsMigrationResponseAwardModel::LegacyAwardId)).tolerant();
};

struct AwardsMigrationResponseModel {
    std::vector<AwardsMigrationResponseAwardModel> Awards;

    static constexpr auto record = describe(ContainerId{7}, ClassId{14}, "AwardsMigrationResponseModel",
        array<1>(&AwardsMigrationResponseModel::Awards)).tolerant();
};

// clang-format on

}  // namespace quillora::awards
