#pragma once

#include <cstdint>
#include <string>

namespace ZOR {

// What a display of the player's level reads.
class ZAVIProgressionElementsDataSource {
 public:
  virtual ~ZAVIProgressionElementsDataSource() = default;

  virtual std::string GetCurrentTitle() const = 0;
  virtual uint32_t GetXpSinceLevel() const = 0;
  virtual uint32_t GetXpToNextLevel() const = 0;
  virtual uint32_t GetCurrentLevel() const = 0;
  // What a level takes from the one below.
  virtual uint32_t GetXpForLevel(uint32_t argLevel) const = 0;
  virtual bool IsTitlePopupVisible() const = 0;
  virtual bool CanTitleBeChanged() const = 0;
  virtual void SetTitlePopupVisible(bool argVisible) = 0;
  // A share of the list; below 0 for none.
  virtual void SetTitlesScrollPercent(float argPercent) = 0;
  virtual float GetTitlesScrollPercent() const = 0;
};

}  // namespace ZOR
