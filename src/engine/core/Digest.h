#pragma once

#include <string>
#include <string_view>

namespace engine {

// Bytes stand in texts here. ToHex and ToBase64 write what these answer.

std::string Md5(std::string_view bytes);                                 // 16 bytes
std::string HmacSha256(std::string_view key, std::string_view message);  // 32 bytes

// The cipher of stored saves: DES in CBC mode, padded to whole blocks (PKCS#7). Key and first block have 8 bytes each.
// It keeps honest eyes away and protects no secret.
std::string EncryptDes(std::string_view plain, std::string_view key, std::string_view firstBlock);
// False when the length or the padding is wrong, as with another key.
bool DecryptDes(std::string_view secret, std::string_view key, std::string_view firstBlock, std::string& plain);

}  // namespace engine
