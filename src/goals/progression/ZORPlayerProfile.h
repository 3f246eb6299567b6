#pragma once

#include <cstdint>

#include "engine/core/Object.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"
#include "goals/progression/ZAVIProgressionProfile.h"

namespace ZOR {

// The player's level, experience and title, merged with those on the player's other devices.
class ZORPlayerProfile : public engine::Object,
                         public virtual ZAVIProgressionProfile,
                         public virtual ZAVISaveable,
                         public virtual ZAVICloudSaveable {
 public:
  static constexpr const char* PROGRESSION_LEVEL_KEY = "Profile_Progression_Level";
  static constexpr const char* PROGRESSION_EXP_KEY = "Profile_Progression_Exp";
  static constexpr const char* PROGRESSION_TITLE_ID_KEY = "Profile_Progression_Title_ID";
  static constexpr const char* PROGRESSION_TITLE_GENDER_KEY = "Profile_Progression_Title_Gender";

  uint32_t GetPlayerProgressionLevel() const override { return progressionLevel; }
  void SetPlayerProgressionLevel(uint32_t argLevel) override;
  uint32_t GetExpForCurrentPlayerProgressionLevel() const override { return progressionExp; }
  void SetExpForCurrentPlayerProgressionLevel(uint32_t argExp) override { progressionExp = argExp; }
  int32_t GetSelectedProgressionTitleID() const override { return progressionTitleID; }
  void SetSelectedProgressionTitleID(int32_t argTitleID) override { progressionTitleID = argTitleID; }
  ZORGender GetSelectedProgressionTitleGender() const override { return progressionTitleGender; }
  void SetSelectedProgressionTitleGender(ZORGender argGender) override { progressionTitleGender = argGender; }
  void ResetProgression() override;

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  // Adds the experience that other devices have earned. Ignores values that no player can have reached.
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& argWriter) override { SaveMyData(argWriter); }

  static uint32_t GetBestValue(uint32_t argA, uint32_t argB, bool argHighestIsBest);

 private:
  uint32_t progressionLevel = 0;
  uint32_t progressionExp = 0;  // within the level
  int32_t progressionTitleID = 0;
  ZORGender progressionTitleGender = ZORGender::Unknown;
};

}  // namespace ZOR
