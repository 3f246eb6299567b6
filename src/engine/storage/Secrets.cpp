#include "engine/storage/Secrets.h"

#include <fcntl.h>
#include <nettle/chacha-poly1305.h>
#include <nettle/memops.h>
#include <sys/random.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

#include "engine/core/Digest.h"
#include "engine/core/Encoding.h"
#include "engine/storage/Files.h"

namespace engine {
namespace {

constexpr size_t kKeySize = CHACHA_POLY1305_KEY_SIZE;
constexpr size_t kNonceSize = CHACHA_POLY1305_NONCE_SIZE;
constexpr size_t kProofSize = CHACHA_POLY1305_DIGEST_SIZE;

const uint8_t* Bytes(std::string_view text) {
  return reinterpret_cast<const uint8_t*>(text.data());
}
uint8_t* Bytes(std::string& text) {
  return reinterpret_cast<uint8_t*>(text.data());
}

std::string RandomBytes(size_t size) {
  std::string bytes(size, '\0');
  if (getrandom(bytes.data(), size, 0) != static_cast<ssize_t>(size)) {
    throw std::system_error(errno, std::generic_category(), "getrandom");
  }
  return bytes;
}

std::string KeyPath() {
  return Folders::Data() + "/device.key";
}

// Reads the key of this device. Empty when there is no valid key.
std::string FindKey() {
  std::string key;
  return ReadFile(KeyPath(), key) && key.size() == kKeySize ? key : std::string();
}

std::string FindOrMakeKey() {
  if (const std::string key = FindKey(); !key.empty()) return key;
  const std::string key = RandomBytes(kKeySize), path = KeyPath();
  unlink(path.c_str());  // removes a broken key, which a full disk may have left
  const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR);
  const bool isWritten =
      file >= 0 && write(file, key.data(), key.size()) == static_cast<ssize_t>(key.size()) && fsync(file) == 0;
  const int error = errno;
  if (file >= 0) close(file);
  if (!isWritten) throw std::system_error(error, std::generic_category(), path);
  return key;
}

chacha_poly1305_ctx MakeCipher(const std::string& key, std::string_view nonce) {
  chacha_poly1305_ctx cipher;
  chacha_poly1305_set_key(&cipher, Bytes(key));
  chacha_poly1305_set_nonce(&cipher, Bytes(nonce));
  return cipher;
}

}  // namespace

std::string Secrets::Seal(std::string_view plain) {
  if (plain.empty()) return {};
  const std::string key = FindOrMakeKey();
  // The nonce is computed from the text, so that the same text always gives the same result. An unchanged saved game
  // needn't be written again.
  const std::string nonce = HmacSha256(key, plain).substr(0, kNonceSize);
  chacha_poly1305_ctx cipher = MakeCipher(key, nonce);
  std::string secret(plain.size(), '\0'), proof(kProofSize, '\0');
  chacha_poly1305_encrypt(&cipher, plain.size(), Bytes(secret), Bytes(plain));
  chacha_poly1305_digest(&cipher, kProofSize, Bytes(proof));
  return ToBase64(nonce + proof + secret);
}

std::string Secrets::Open(std::string_view sealed) {
  std::string bytes;
  const std::string key = sealed.empty() ? std::string() : FindKey();
  if (key.empty() || !FromBase64(sealed, bytes) || bytes.size() <= kNonceSize + kProofSize) return {};
  const std::string_view secret = std::string_view(bytes).substr(kNonceSize + kProofSize);
  chacha_poly1305_ctx cipher = MakeCipher(key, std::string_view(bytes).substr(0, kNonceSize));
  std::string plain(secret.size(), '\0'), proof(kProofSize, '\0');
  chacha_poly1305_decrypt(&cipher, secret.size(), Bytes(plain), Bytes(secret));
  chacha_poly1305_digest(&cipher, kProofSize, Bytes(proof));
  return memeql_sec(proof.data(), bytes.data() + kNonceSize, kProofSize) ? plain : std::string();
}

}  // namespace engine
