#include "engine/core/Digest.h"

#include <nettle/cbc.h>
#include <nettle/des.h>
#include <nettle/hmac.h>
#include <nettle/md5.h>

#include <cstring>
#include <stdexcept>

namespace engine {

namespace {

const uint8_t* Bytes(std::string_view text) {
  return reinterpret_cast<const uint8_t*>(text.data());
}
uint8_t* Bytes(std::string& text) {
  return reinterpret_cast<uint8_t*>(text.data());
}

struct DesCbc CBC_CTX(des_ctx, DES_BLOCK_SIZE);

DesCbc MakeCipher(std::string_view key, std::string_view firstBlock) {
  if (key.size() != DES_KEY_SIZE || firstBlock.size() != DES_BLOCK_SIZE) {
    throw std::invalid_argument("A DES key and its first block have 8 bytes each");
  }
  DesCbc cipher;
  des_set_key(&cipher.ctx, Bytes(key));
  CBC_SET_IV(&cipher, Bytes(firstBlock));
  return cipher;
}

}  // namespace

std::string Md5(std::string_view bytes) {
  md5_ctx context;
  md5_init(&context);
  md5_update(&context, bytes.size(), Bytes(bytes));
  std::string digest(MD5_DIGEST_SIZE, '\0');
  md5_digest(&context, digest.size(), Bytes(digest));
  return digest;
}

std::string HmacSha256(std::string_view key, std::string_view message) {
  hmac_sha256_ctx context;
  hmac_sha256_set_key(&context, key.size(), Bytes(key));
  hmac_sha256_update(&context, message.size(), Bytes(message));
  std::string digest(SHA256_DIGEST_SIZE, '\0');
  hmac_sha256_digest(&context, digest.size(), Bytes(digest));
  return digest;
}

std::string EncryptDes(std::string_view plain, std::string_view key, std::string_view firstBlock) {
  DesCbc cipher = MakeCipher(key, firstBlock);
  const size_t padding = DES_BLOCK_SIZE - plain.size() % DES_BLOCK_SIZE;
  std::string text(plain);
  text.append(padding, static_cast<char>(padding));
  CBC_ENCRYPT(&cipher, des_encrypt, text.size(), Bytes(text), Bytes(text));
  return text;
}

bool DecryptDes(std::string_view secret, std::string_view key, std::string_view firstBlock, std::string& plain) {
  DesCbc cipher = MakeCipher(key, firstBlock);
  if (secret.empty() || secret.size() % DES_BLOCK_SIZE != 0) return false;
  std::string text(secret);
  CBC_DECRYPT(&cipher, des_decrypt, text.size(), Bytes(text), Bytes(text));
  const auto padding = static_cast<size_t>(static_cast<uint8_t>(text.back()));
  if (padding == 0 || padding > DES_BLOCK_SIZE) return false;
  const size_t length = text.size() - padding;
  if (text.find_first_not_of(text.back(), length) != std::string::npos) return false;
  text.resize(length);
  plain = std::move(text);
  return true;
}

}  // namespace engine
