#pragma once

#include <string>
#include <string_view>

namespace engine {

// These functions take and return raw bytes in strings. ToHex and ToBase64 make the bytes readable.

std::string Md5(std::string_view bytes);                                 // 16 bytes
std::string HmacSha256(std::string_view key, std::string_view message);  // 32 bytes

// Enciphers saved games: DES in CBC mode, padded to whole blocks (PKCS#7). `key` and `firstBlock` have 8 bytes each.
// This only keeps a save from being read at a glance; it protects no secret.
std::string EncryptDes(std::string_view plain, std::string_view key, std::string_view firstBlock);
// Returns false if the length or the padding is wrong. A wrong key mostly gives a wrong padding.
bool DecryptDes(std::string_view secret, std::string_view key, std::string_view firstBlock, std::string& plain);

}  // namespace engine
