#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"

namespace engine {

class Texture;
class Xml;

// Reads picture files. Each picture can be used as a texture and as a sprite, and its settings are in the XML file
// beside it.
class TextureFiles {
 public:
  static std::shared_ptr<Asset> LoadTexture(const std::string& path);
  static std::shared_ptr<Asset> LoadSprite(const std::string& path);
  // Decodes a picture on another thread, because it will soon be seen. Code that needs the picture earlier waits for
  // it.
  static void DecodeAhead(const Texture& texture);

  // Decodes the pictures that the launch will show, while window and game are being made. Each launch notes its
  // pictures for the next launch. The very first launch decodes the `usual` pictures.
  static void BeginLaunch(std::span<const std::shared_ptr<Texture>> usual);
  static void EndLaunch();

  // The pixels of a picture, in the form in which a texture stores them.
  struct Picture;
  // Fill the texture with a picture. False, with a logged error, when there is none.
  static bool Read(Texture& texture, const std::string& file);
  static bool Fill(Texture& texture, Picture picture);
  // Returns which parts of a texture were replaced after the given version, in texture coordinates. Returns nothing if
  // the parts aren't known.
  static std::optional<std::vector<Rect>> UploadsSince(const Texture& texture, uint32_t version);
  // Hands over the mip-maps that another thread has made for the texture. Returns nothing if there are none.
  static std::vector<std::vector<uint8_t>> TakeMipMaps(const Texture& texture);

  // Frees large pictures that haven't been shown lately, even if a template still refers to them. A freed picture is
  // read again when needed.
  static void FreeUnseen();
  static void MarkSeen(const Texture& texture);

 private:
  static Xml NotesOn(const std::string& path);
};

}  // namespace engine
