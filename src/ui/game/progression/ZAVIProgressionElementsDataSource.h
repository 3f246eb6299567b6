#pragma once

#include <cstdint>
#include <string>

namespace ZOR {

// Where the progression bar gets the player's title, level and experience.
class ZAVIProgressionElementsDataSource {
 public:
  virtual ~ZAVIProgressionElementsDataSource() = default;

  virtual std::string GetCurrentTitle() const = 0;
  virtual uint32_t GetXpSinceLevel() const = 0;
  virtual uint32_t GetXpToNextLevel() const = 0;
  virtual uint32_t GetCurrentLevel() const = 0;
  // The experience that leads from the level below to this level.
  virtual uint32_t GetXpForLevel(uint32_t argLevel) const = 0;
  virtual bool IsTitlePopupVisible() const = 0;
  virtual bool CanTitleBeChanged() const = 0;
  virtual void SetTitlePopupVisible(bool argVisible) = 0;
  // How far the list of titles is scrolled: from 0 to 1, or negative when the list was never scrolled.
  virtual void SetTitlesScrollPercent(float argPercent) = 0;
  virtual float GetTitlesScrollPercent() const = 0;
};

}  // namespace ZOR
