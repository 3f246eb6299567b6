#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Dictionary.h"
#include "engine/core/Geometry.h"

namespace engine {
class Texture;
}

namespace ZOR {

// Many pictures in one texture, each found by its name. An atlas can be saved: the texture as a PNG file, and the
// places of the pictures as a table in a file with the extension "dat". The validation code tells whether saved files
// are still the right ones.
class ZORAtlas {
 public:
  virtual ~ZORAtlas();

  std::shared_ptr<engine::Texture> atlasTexture;
  // The place of each picture, in fractions of the texture.
  engine::Dictionary<std::string, engine::Rect> atlasDictionary;

  bool ContainsSprite(const std::string& argSpriteName) const { return atlasDictionary.Contains(argSpriteName); }
  // Returns the place of a picture. Logs an error and returns null when the atlas has no picture of this name.
  const engine::Rect* Find(const std::string& argSpriteName) const;

  // Makes the atlas anew from these pictures. When several have the same name, only the last one can be found.
  void RegenerateAtlas(const std::vector<std::shared_ptr<engine::Texture>>& atlasImages, std::string argValidationCode);

  const std::string& GetValidationString() const { return validationString; }
  bool Validate(std::string_view argValidationCode) const { return validationString == argValidationCode; }

  // Returns a function that saves the atlas as it is now. The function may run on any thread.
  std::function<bool()> PrepareSaving(const std::string& argFileName) const;
  // argFileName may name the PNG file or the "dat" file. Returns false when the files couldn't be written.
  bool SaveToFile(const std::string& argFileName) const;
  // Returns false and changes nothing when the files are missing or damaged, or were saved with another validation
  // code.
  bool LoadFromFile(const std::string& argFileName, std::string_view argValidationCode);
  static bool DoesFileExist(const std::string& argFilename, std::string_view argValidationCode);
  static bool DeleteAtlasFilesForPath(const std::string& argFileName);

  virtual void Dispose();

 private:
  std::string validationString;
};

}  // namespace ZOR
