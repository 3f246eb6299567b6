#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"

namespace engine {

// A typeface by its family name. The machine has it installed, or it lies below assets/fonts.
class Font : public Definition {
 public:
  const std::string& family() const { return _family; }
  int weight() const { return _weight; }  // 400 is normal, 700 bold
  // Makes all digits equally wide, so that the text of a running clock doesn't move.
  bool tabularFigures() const { return _tabularFigures; }
  // In hundredths of the font size. This is added to the label's own spacing.
  float characterSpacing() const { return _characterSpacing; }

  // The font fonts/Standard, for labels without a font.
  static Ref<Font> standard();

  // The fonts for letters that a label's own font lacks, chosen for the present language. Labels are laid out again
  // when these fonts change.
  static const std::vector<Ref<Font>>& fallbacks();
  static void fallbacks(std::vector<Ref<Font>> fonts);
  static uint32_t fallbacksVersion();

  void Fields(FieldVisitor& fields) override;

 private:
  std::string _family = "Inter";
  int _weight = 400;
  bool _tabularFigures = false;
  float _characterSpacing = 0.0f;
};

}  // namespace engine
