#pragma once

#include <cstdint>
#include <span>
#include <stdexcept>
#include <vector>

#include "core/Namespace.h"

// What players of one match tell each other at once. A message doesn't say which one it is: the
// receiver must know.
namespace game {

// A message that is too short.
class MessageError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

class BaseDto {
public:
    using Bytes = std::vector<std::uint8_t>;

    virtual ~BaseDto() = default;
    Bytes Serialize() const;
    // Raises MessageError when bytes are missing.
    void Desserialize(std::span<const std::uint8_t> bytes);

protected:
    // Whole numbers of 32 bits, the lowest byte first.
    class Writer {
    public:
        explicit Writer(Bytes& bytes) : m_bytes(bytes) {}
        void Write(std::int32_t number);

    private:
        Bytes& m_bytes;
    };
    class Reader {
    public:
        explicit Reader(std::span<const std::uint8_t> bytes) : m_bytes(bytes) {}
        std::int32_t Read();

    private:
        std::span<const std::uint8_t> m_bytes;
    };

    virtual void DoSerialize(Writer&) const {}
    virtual void DoDesserialize(Reader&) {}
};

class SyncRealtimeDto : public BaseDto {
public:
    std::int32_t randomSeed = 0;  // from which all draw alike

protected:
    void DoSerialize(Writer& writer) const override { writer.Write(randomSeed); }
    void DoDesserialize(Reader& reader) override { randomSeed = reader.Read(); }
};

class ReadyDto : public BaseDto {
public:
    std::int32_t level = 0;  // that the player is ready for

protected:
    void DoSerialize(Writer& writer) const override { writer.Write(level); }
    void DoDesserialize(Reader& reader) override { level = reader.Read(); }
};

class GameOverDto : public BaseDto {
public:
    std::int32_t score = 0;  // the player's last one

protected:
    void DoSerialize(Writer& writer) const override { writer.Write(score); }
    void DoDesserialize(Reader& reader) override { score = reader.Read(); }
};

class PingDto : public BaseDto {};

}  // namespace game
