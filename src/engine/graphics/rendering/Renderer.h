#pragma once

#include "engine/graphics/CanvasFrame.h"
#include "engine/graphics/Material.h"

#include <GLES3/gl3.h>
#include <mutex>
#include <string>
#include <unordered_map>
#include <vector>

namespace Engine {

// Sends a canvas to the graphics card. It belongs to one window and lives as long as that window's context.
class Renderer {
public:
    Renderer();
    ~Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    void Draw(CanvasFrame& frame);
    void Upload(const Texture& texture);
    int Calls() const { return _calls; } // in the last frame
    void SetDetailed(bool detailed) { _detailed = detailed; }

private:
    struct Program {
        GLuint Name = 0;
        std::unordered_map<std::string, GLint> Places;
        GLint Find(const char* uniform);
    };
    // What pictures and meshes leave behind, wherever they end; freed here, where the context is.
    struct Leftovers {
        std::mutex Mutex;
        std::vector<GLuint> Textures, Buffers;
    };
    friend struct Texture::Handle;
    friend struct Mesh::Handle;

    void FreeLeftovers();
    void UploadVertices(const CanvasFrame& frame);
    void SetClip(const CanvasFrame& frame, std::uint32_t clip);
    Program& Use(const CanvasFrame& frame, const CanvasBatch& batch, bool isBody);
    Program& Compile(const std::string& code, bool isBody);
    void DrawBody(const CanvasFrame& frame, const CanvasBatch& batch, float depth, float thickness);
    void Bind(int unit, const Texture* texture);

    std::shared_ptr<Leftovers> _leftovers = std::make_shared<Leftovers>();
    std::unordered_map<std::string, Program> _programs[2]; // of flat things and of bodies, by their code
    Texture _white{Image{1, 1, {255, 255, 255, 255}}};
    Texture _placeholder{Texture::Chequers()};
    GLuint _corners = 0;
    GLuint _indices = 0;
    std::size_t _indexed = 0; // pieces that the indices suffice for
    GLuint _arrays[2] = {};
    GLint _largestTexture = 0; // pixels along a side
    int _calls = 0;
    bool _detailed = true;
};

} // namespace Engine
