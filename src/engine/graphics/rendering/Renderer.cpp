/*
 * Draws a sorted frame with OpenGL ES, so its calls need the context current on their thread.
 * `Draw` sends the corners of all flat batches in one buffer, then walks the batches in order,
 * joining neighbours of equal state into one call and giving each mesh its own through `DrawBody`.
 * Both rely on `Use` for program, uniforms and camera, and `Use` on `Bind`, which sends a texture
 * when it is first needed. Handles of textures and meshes don't delete their names themselves but
 * queue them in `_leftovers`, which the next `Draw` or the destructor empties.
 */
#include "engine/graphics/rendering/Renderer.h"

#include "common/Trace.h"

#include <cmath>
#include <cstddef>
#include <numbers>
#include <stdexcept>

namespace Engine {
namespace {

// `_Turn` holds the two columns of a 2 by 2 matrix: xy is where the x axis goes, zw the y axis.
// The locations 0 to 2 must agree with the `SetAttribute` calls in the constructor.
constexpr const char* FlatVertex = R"(#version 300 es
layout(location = 0) in vec2 corner;
layout(location = 1) in vec2 place;
layout(location = 2) in vec4 color;
uniform vec4 _Turn;
uniform vec2 _Shift;
out vec2 uv;
out vec4 tint;
out vec3 normal;
void main() {
    uv = place;
    tint = color;
    normal = vec3(0.0, 0.0, -1.0);
    gl_Position = vec4(_Turn.xy * corner.x + _Turn.zw * corner.y + _Shift, 0.0, 1.0);
}
)";

// Shares the camera uniforms with the flat shader, but turns the mesh by `_Body` first. Its z is
// squeezed by `_Depth` around `_Place.z`, which keeps the body within its slice of the depth
// buffer. There is no perspective, as w stays 1.
constexpr const char* BodyVertex = R"(#version 300 es
layout(location = 0) in vec3 corner;
layout(location = 1) in vec2 place;
layout(location = 2) in vec3 upright;
uniform vec4 _Turn;
uniform vec2 _Shift;
uniform mat3 _Body;
uniform vec3 _Place;
uniform float _Depth;
uniform vec4 _Tint;
out vec2 uv;
out vec4 tint;
out vec3 normal;
void main() {
    uv = place;
    tint = _Tint;
    normal = _Body * upright;
    vec3 at = _Body * corner;
    gl_Position = vec4(_Turn.xy * (at.x + _Place.x) + _Turn.zw * (at.y + _Place.y) + _Shift, at.z * _Depth + _Place.z, 1.0);
}
)";

// Pictures come multiplied by their alpha; materials see them as they were painted.
constexpr const char* FragmentHead = R"(#version 300 es
precision highp float;
precision highp int;
uniform sampler2D _MainTex;
uniform float _UnscaledTime;
in vec2 uv;
in vec4 tint;
in vec3 normal;
out vec4 _Result;
vec4 Picture(vec2 at) {
    vec4 color = texture(_MainTex, at);
    return color.a > 0.0 ? vec4(color.rgb / color.a, color.a) : vec4(0.0);
}
)";

// A material's code stands between head and tail and has to define `Shade()`, which returns a
// colour not multiplied by alpha. The multiplication happens here, because the blending in `Use`
// takes the source with factor one.
constexpr const char* FragmentTail = R"(
void main() {
    vec4 color = clamp(Shade(), 0.0, 1.0);
    _Result = vec4(color.rgb * color.a, color.a);
}
)";

// The caller owns the shader that it returns. On failure it is deleted before the throw, and the
// exception carries at most 2000 characters of the log.
GLuint CompileShader(GLenum kind, const std::string& code) {
    const GLuint shader = glCreateShader(kind);
    const char* text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (isCompiled) return shader;
    std::string log(2000, ' ');
    GLsizei length = 0;
    glGetShaderInfoLog(shader, GLsizei(log.size()), &length, log.data());
    glDeleteShader(shader);
    throw std::runtime_error("A material doesn't compile: " + log.substr(0, length));
}

GLuint LinkProgram(const std::string& vertex, const std::string& fragment) {
    const GLuint first = CompileShader(GL_VERTEX_SHADER, vertex);
    GLuint second = 0;
    try {
        second = CompileShader(GL_FRAGMENT_SHADER, fragment);
    } catch (...) {
        // Without this the vertex shader would leak whenever a material's fragment code fails.
        glDeleteShader(first);
        throw;
    }
    const GLuint program = glCreateProgram();
    glAttachShader(program, first);
    glAttachShader(program, second);
    glLinkProgram(program);
    // An attached shader is only marked for deletion, so the program keeps what it needs and frees
    // both when it goes.
    glDeleteShader(first);
    glDeleteShader(second);
    GLint isLinked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
    if (isLinked) return program;
    glDeleteProgram(program);
    throw std::runtime_error("A material doesn't link");
}

// Compares by value where the pointers differ, so that separate but equal materials still share a
// call. Two nulls are equal; a null and a material are not.
bool AreEqual(const MaterialState* left, const MaterialState* right) {
    return left == right || (left && right && *left == *right);
}

// The call records the buffer that is bound at this moment into the bound vertex array, so both
// must be bound before.
void SetAttribute(GLuint place, GLint count, std::size_t size, std::size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, count, GL_FLOAT, GL_FALSE, GLsizei(size), reinterpret_cast<const void*>(offset));
}

// A square picture with clear corners whose opposite edges don't match is a cut-out, such as a ship whose engines touch
// the border. If it repeated, filtering would draw that edge again as a line on the other side.
bool IsCutOut(const std::vector<std::vector<std::uint8_t>>& levels, int width, int height) {
    constexpr int examinedSize = 64; // A small mipmap also shows what only comes close to the border.
    constexpr int largestSeam = 96;  // in alpha
    // Anything that isn't square, or is smaller than 64, keeps repeating.
    if (width != height || width < examinedSize) return false;
    std::size_t level = 0;
    while (width >> level > examinedSize) ++level;

    // A width of 256 is examined at level 2, with 64 pixels a side; a width of 100 at level 1,
    // with 50.
    const int size = width >> level, last = size - 1;
    const auto alpha = [&](int x, int y) { return int(levels[level][std::size_t(y * size + x) * 4 + 3]); };
    // All four corners must be wholly clear; a trace of alpha in one of them is enough to let the
    // picture repeat.
    if (alpha(0, 0) + alpha(0, last) + alpha(last, 0) + alpha(last, last) > 0) return false;
    for (int i = 0; i < size; ++i)
        if (std::max(std::abs(alpha(0, i) - alpha(last, i)), std::abs(alpha(i, 0) - alpha(i, last))) > largestSeam)
            return true;
    return false;
}

} // namespace

// Smaller pictures keep every pixel also where the player asks for less.
constexpr int SmallestCoarse = 200;

// The last owner of a texture may let go on a thread without a graphics context, so the destructor
// only queues the name under the lock. If the renderer has gone, `lock` gives null and nothing is
// queued.
struct Texture::Handle {
    GLuint Name = 0;
    int Sharpest = 0; // the mipmap that near things show
    std::weak_ptr<Renderer::Leftovers> Owner;
    ~Handle() {
        const auto owner = Owner.lock();
        if (!owner) return;
        std::scoped_lock lock(owner->Mutex);
        owner->Textures.push_back(Name);
    }
};

struct Mesh::Handle {
    GLuint Vertices = 0, Triangles = 0;
    std::weak_ptr<Renderer::Leftovers> Owner;
    ~Handle() {
        const auto owner = Owner.lock();
        if (!owner) return;
        std::scoped_lock lock(owner->Mutex);
        owner->Buffers.insert(owner->Buffers.end(), {Vertices, Triangles});
    }
};

// The location is asked for once per program and name. A uniform that the program doesn't use is
// remembered as -1, which the `glUniform` calls ignore.
GLint Renderer::Program::Find(const char* uniform) {
    const auto [place, isNew] = Places.try_emplace(uniform);
    if (isNew) place->second = glGetUniformLocation(Name, uniform);
    return place->second;
}

Renderer::Renderer() {
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &_largestTexture);
    glGenBuffers(1, &_corners);
    glGenBuffers(1, &_indices);
    // The first array is for flat pieces and is set up here once. The second serves all meshes,
    // and `DrawBody` sets its attributes anew for each.
    glGenVertexArrays(2, _arrays);
    glBindVertexArray(_arrays[0]);
    glBindBuffer(GL_ARRAY_BUFFER, _corners);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
    SetAttribute(0, 2, sizeof(Vertex), offsetof(Vertex, Position));
    SetAttribute(1, 2, sizeof(Vertex), offsetof(Vertex, Texture));
    SetAttribute(2, 4, sizeof(Vertex), offsetof(Vertex, Tint));
}

Renderer::~Renderer() {
    FreeLeftovers();
    for (auto& programs : _programs)
        for (auto& [code, program] : programs) glDeleteProgram(program.Name);
    glDeleteBuffers(1, &_corners);
    glDeleteBuffers(1, &_indices);
    glDeleteVertexArrays(2, _arrays);
}

void Renderer::FreeLeftovers() {
    // Handles may be adding names from other threads meanwhile.
    std::scoped_lock lock(_leftovers->Mutex);
    glDeleteTextures(GLsizei(_leftovers->Textures.size()), _leftovers->Textures.data());
    glDeleteBuffers(GLsizei(_leftovers->Buffers.size()), _leftovers->Buffers.data());
    _leftovers->Textures.clear();
    _leftovers->Buffers.clear();
}

void Renderer::Draw(CanvasFrame& frame) {
    FreeLeftovers();
    // Sorting comes before `UploadVertices`, since the loop below finds its corners by counting in
    // that same order.
    frame.Sort();
    _calls = 0;
    glViewport(0, 0, frame.Width, frame.Height);
    // Clearing obeys the scissor and the depth mask, so a clip left from the last frame would
    // leave part of the old picture standing.
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    glEnable(GL_BLEND);
    glFrontFace(GL_CW);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    UploadVertices(frame);

    // Each body has a slice of the depth buffer to itself, so that it hides its own far side and nothing else.
    const float thickness = 2.0f / float(frame.Bodies.size() + 1);
    // With 3 bodies the thickness is 0.5 and the slices are centred at 0.5, 0 and -0.5. Smaller is
    // nearer, so a later body passes the depth test over an earlier one.
    float depth = 1 - thickness;
    std::size_t first = 0;
    for (std::size_t i = 0; i < frame.Used.size();) {
        const auto& batch = *frame.Used[i++];
        const auto& key = batch.Key;
        SetClip(frame, key.Clip);
        // A batch without corners is a mesh. It takes nothing from the shared corner buffer, so
        // `first` stays as it is.
        if (batch.Count() == 0) {
            DrawBody(frame, batch, depth, thickness);
            depth -= thickness;
            continue;
        }
        std::size_t count = batch.Count();
        // Only direct neighbours are joined, which keeps the drawing order. Both the camera and
        // the scissor are set once a call, so layer and clip must agree too.
        for (; i < frame.Used.size(); ++i) {
            const auto& next = *frame.Used[i];
            if (next.Count() == 0 || next.Key.Picture != key.Picture || !AreEqual(next.Key.Surface, key.Surface) ||
                next.Key.Layer != key.Layer || next.Key.Clip != key.Clip)
                break;
            count += next.Count();
        }
        Use(frame, batch, false);
        // `DrawBody` leaves the other vertex array bound.
        glBindVertexArray(_arrays[0]);
        // Four corners make six indices: with `first` 4 and `count` 8, it draws 12 indices from
        // byte 24 on.
        glDrawElements(GL_TRIANGLES, GLsizei(count / 4 * 6), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(first / 4 * 6 * sizeof(std::uint32_t)));
        first += count;
        ++_calls;
    }
}

// All corners of the frame, in the order in which they are drawn.
void Renderer::UploadVertices(const CanvasFrame& frame) {
    std::size_t count = 0;
    for (const auto* batch : frame.Used) count += batch->Count();
    glBindVertexArray(_arrays[0]);
    glBindBuffer(GL_ARRAY_BUFFER, _corners);
    // Fresh storage each frame lets the driver go on reading the old one for calls that are still
    // under way.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(count * sizeof(Vertex)), nullptr, GL_STREAM_DRAW);
    std::size_t first = 0;
    for (const auto* batch : frame.Used) {
        if (batch->Count() == 0) continue;
        glBufferSubData(GL_ARRAY_BUFFER, GLintptr(first * sizeof(Vertex)), GLsizeiptr(batch->Count() * sizeof(Vertex)),
                        batch->Vertices.data());
        first += batch->Count();
    }

    // The indices follow the same pattern for every piece, so they are written again only when a
    // frame has more pieces than any before.
    if (_indexed >= count / 4) return;
    // Twice the pieces needed and 1000 more, so that a slowly growing screen doesn't cause this
    // every frame: 4000 corners are 1000 pieces and make room for 3000.
    _indexed = count / 2 + 1000;
    std::vector<std::uint32_t> indices;
    indices.reserve(_indexed * 6);
    // Each piece becomes the triangles 0, 1, 2 and 2, 3, 0. Where the last corner is repeated, the
    // second has no area and draws nothing.
    for (std::uint32_t corner = 0; corner < _indexed * 4; corner += 4)
        indices.insert(indices.end(), {corner, corner + 1, corner + 2, corner + 2, corner + 3, corner});
    // This reaches `_indices` because the element buffer belongs to the vertex array bound above.
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(std::uint32_t)), indices.data(),
                 GL_STATIC_DRAW);
}

void Renderer::SetClip(const CanvasFrame& frame, std::uint32_t clip) {
    // Clip 0 stands for no clipping.
    if (clip == 0) return glDisable(GL_SCISSOR_TEST);
    const auto& area = frame.Clips[clip];
    const float pixels = float(frame.Width) / Canvas::ScreenWidth;
    const auto left = GLint(std::lround(area.X * pixels)), bottom = GLint(std::lround(area.Y * pixels));
    glEnable(GL_SCISSOR_TEST);
    // The far edges are rounded themselves, not the size, so that areas that share an edge also
    // share it in pixels. At one pixel a unit, 10.4 to 20.6 becomes 10 to 21, 11 wide. A negative
    // size would be a GL error, hence the 0.
    glScissor(left, bottom, std::max(0, GLint(std::lround(area.Right() * pixels)) - left),
              std::max(0, GLint(std::lround(area.Top() * pixels)) - bottom));
}

// Programs are kept by the text of their code, apart for flat pieces and bodies, since the two
// have different vertex shaders.
Renderer::Program& Renderer::Compile(const std::string& code, bool isBody) {
    const auto [place, isNew] = _programs[isBody].try_emplace(code);
    auto& program = place->second;
    if (!isNew) return program;
    const auto link = [&](const std::string& shade) {
        return LinkProgram(isBody ? BodyVertex : FlatVertex, FragmentHead + shade + FragmentTail);
    };
    try {
        program.Name = link(code);
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        // The plain program is stored under the failing code, so a broken material is logged and
        // compiled once and not at every draw. If the plain one fails as well, the exception
        // leaves this method.
        program.Name = link(*Material().State().Code);
    }
    return program;
}

// Sets the material, its properties and the layer's camera.
Renderer::Program& Renderer::Use(const CanvasFrame& frame, const CanvasBatch& batch, bool isBody) {
    static const Material plain;
    const auto& material = batch.Key.Surface ? *batch.Key.Surface : plain.State();
    auto& program = Compile(*material.Code, isBody);
    glUseProgram(program.Name);

    const Texture* picture = batch.Key.Picture;
    // Unit 0 belongs to `_MainTex`; other textures of the material count from 1.
    int unit = 0;
    for (const auto& [name, value] : material.Properties) {
        const GLint place = program.Find(name.c_str());
        if (const auto* number = std::get_if<float>(&value)) {
            glUniform1f(place, *number);
        } else if (const auto* whole = std::get_if<int>(&value)) {
            glUniform1i(place, *whole);
        } else if (const auto* vector = std::get_if<Common::Vector2>(&value)) {
            glUniform2f(place, vector->X, vector->Y);
        } else if (const auto* color = std::get_if<Common::Color>(&value)) {
            glUniform4f(place, color->R, color->G, color->B, color->A);
        } else if (const auto& texture = std::get<std::shared_ptr<const Texture>>(value); name == "_MainTex") {
            // The batch's own picture goes before the one in the material.
            if (!picture) picture = texture.get();
        } else {
            Bind(++unit, texture.get());
            glUniform1i(place, unit);
        }
    }
    // If neither batch nor material has a picture, `Bind` puts the white one here, and the tint
    // alone shows.
    Bind(0, picture);
    glUniform1i(program.Find("_MainTex"), 0);
    glUniform1f(program.Find("_UnscaledTime"), float(frame.Time));
    // Light takes from what is behind it only what would no longer fit into a colour, so that glows on glows keep their
    // shape and don't end in flat white.
    glBlendFunc(GL_ONE, material.Blending == Blending::Alpha ? GL_ONE_MINUS_SRC_ALPHA : GL_ONE_MINUS_SRC_COLOR);

    const auto& layer = frame.Layers[batch.Key.Layer];
    // For a screen layer the origin is the lower left and the width spans `ScreenWidth` units. The
    // factor for y follows from the frame's proportions, so a unit is as long upwards as across.
    float across = 2 / Canvas::ScreenWidth, up = across * float(frame.Width) / float(frame.Height);
    Common::Vector2 center{1 / across, 1 / up};
    float sine = 0, cosine = 1;
    if (!layer.IsScreen) {
        const auto& camera = layer.Camera;
        // A `HalfHeight` of 10 in a frame of 1600 by 800 gives 0.1 for `up` and 0.05 for `across`:
        // 10 units are seen above the centre and 20 to its side.
        up = 1 / camera.HalfHeight;
        across = up * float(frame.Height) / float(frame.Width);
        center = camera.Position;
        sine = std::sin(camera.Rotation * std::numbers::pi_v<float> / 180);
        cosine = std::cos(camera.Rotation * std::numbers::pi_v<float> / 180);
    }
    // Turns the world against the camera's rotation and scales it. At 90 degrees a point to the
    // right of the centre appears below it. `_Shift` then moves the centre to the middle of the
    // frame.
    const float turn[4] = {cosine * across, -sine * up, sine * across, cosine * up};
    glUniform4fv(program.Find("_Turn"), 1, turn);
    glUniform2f(program.Find("_Shift"), -turn[0] * center.X - turn[2] * center.Y,
                -turn[1] * center.X - turn[3] * center.Y);
    return program;
}

void Renderer::DrawBody(const CanvasFrame& frame, const CanvasBatch& batch, float depth, float thickness) {
    const auto& shape = *batch.Body._shape;
    auto& handle = shape.OnCard;
    glBindVertexArray(_arrays[1]);
    // A handle that belongs to another renderer counts as none. The mesh keeps its data in memory,
    // so it can be sent again.
    if (!handle || handle->Owner.lock() != _leftovers) {
        handle = std::make_shared<Mesh::Handle>();
        handle->Owner = _leftovers;
        glGenBuffers(1, &handle->Vertices);
        glGenBuffers(1, &handle->Triangles);
        glBindBuffer(GL_ARRAY_BUFFER, handle->Vertices);
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(shape.Vertices.size() * sizeof(Mesh::Vertex)), shape.Vertices.data(),
                     GL_STATIC_DRAW);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, handle->Triangles);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(shape.Triangles.size() * sizeof(std::uint32_t)),
                     shape.Triangles.data(), GL_STATIC_DRAW);
    }
    glBindBuffer(GL_ARRAY_BUFFER, handle->Vertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, handle->Triangles);
    SetAttribute(0, 3, sizeof(Mesh::Vertex), offsetof(Mesh::Vertex, Position));
    SetAttribute(1, 2, sizeof(Mesh::Vertex), offsetof(Mesh::Vertex, Texture));
    SetAttribute(2, 3, sizeof(Mesh::Vertex), offsetof(Mesh::Vertex, Normal));

    // About z first, then x, then y.
    const auto& pose = batch.Pose;
    const auto radians = pose.Rotation * (std::numbers::pi_v<float> / 180);
    const float sx = std::sin(radians.X), cx = std::cos(radians.X), sy = std::sin(radians.Y), cy = std::cos(radians.Y);
    const float sz = std::sin(radians.Z), cz = std::cos(radians.Z), size = pose.Size;
    // Column by column, as GL reads it: three numbers each for where the x, y and z axis go. With
    // only Z at 90 degrees, the first three are 0, `size`, 0, so x turns into y.
    const float body[9] = {size * (cy * cz + sy * sx * sz),
                           size * cx * sz,
                           size * (cy * sx * sz - sy * cz),
                           size * (sy * sx * cz - cy * sz),
                           size * cx * cz,
                           size * (sy * sz + cy * sx * cz),
                           size * sy * cx,
                           size * -sx,
                           size * cy * cx};

    // `Use` must come first, because `glUniform` writes to the program in use.
    auto& program = Use(frame, batch, true);
    glUniformMatrix3fv(program.Find("_Body"), 1, GL_FALSE, body);
    glUniform3f(program.Find("_Place"), pose.Position.X, pose.Position.Y, depth);
    // Dividing by 2.1 and not 2 keeps a little air between slices: at a thickness of 0.5, a corner
    // at the full radius lies 0.238 from the middle, less than the 0.25 of half a slice. The lower
    // bound avoids a division by zero for a size of 0.
    glUniform1f(program.Find("_Depth"), thickness / 2.1f / std::max(shape.Radius * std::abs(size), 1e-9f));
    glUniform4f(program.Find("_Tint"), batch.Tint.R, batch.Tint.G, batch.Tint.B, batch.Tint.A);
    // A flat mesh has no far side to hide, and without culling it shows from behind too.
    if (!shape.IsFlat) {
        glEnable(GL_DEPTH_TEST);
        glEnable(GL_CULL_FACE);
    }
    glDrawElements(GL_TRIANGLES, GLsizei(shape.Triangles.size()), GL_UNSIGNED_INT, nullptr);
    // Flat batches that follow are drawn at depth 0 and must neither be tested against the bodies
    // nor culled.
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    ++_calls;
}

// Sends a texture ahead of its first drawing. It sets the row alignment itself, so it doesn't
// depend on an earlier `Draw`.
void Renderer::Upload(const Texture& texture) {
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    Bind(0, &texture);
}

void Renderer::Bind(int unit, const Texture* texture) {
    if (!texture) texture = &_white;
    glActiveTexture(GL_TEXTURE0 + GLenum(unit));
    auto& handle = texture->_handle;
    auto& levels = texture->_levels;
    if (handle && handle->Owner.lock() == _leftovers) {
        glBindTexture(GL_TEXTURE_2D, handle->Name);
        // Whole rows are sent, from the lowest changed to the highest, including unchanged ones
        // between two writes.
        if (texture->_isSheet && texture->_changedFrom < texture->_changedTo)
            glTexSubImage2D(GL_TEXTURE_2D, 0, 0, texture->_changedFrom, texture->_width,
                            texture->_changedTo - texture->_changedFrom, GL_RED, GL_UNSIGNED_BYTE,
                            &levels[0][std::size_t(texture->_changedFrom) * texture->_width]);
    } else {
        // The pixels were let go after an earlier upload, so there is nothing to send to this
        // renderer.
        if (levels.empty()) {
            if (texture != Texture::Placeholder().get())
                Common::EngineLog().LogError("A picture went with its window and has to be loaded again");
            Bind(unit, &_placeholder);
            // Sharing the handle makes the next call take the branch above, so the error is logged
            // once for each picture here.
            handle = _placeholder._handle;
            return;
        }
        handle = std::make_shared<Texture::Handle>();
        handle->Owner = _leftovers;
        glGenTextures(1, &handle->Name);
        glBindTexture(GL_TEXTURE_2D, handle->Name);
        const GLenum format = texture->_isSheet ? GL_RED : GL_RGBA;
        // With a limit of 4096, a picture 8192 wide starts at its level 1, which becomes level 0
        // on the card.
        int first = 0; // a picture that is too large for the card begins with one of its halves
        while (std::max(texture->_width, texture->_height) >> first > _largestTexture) ++first;
        const auto width = [&](int level) { return std::max(1, texture->_width >> level); };
        const auto height = [&](int level) { return std::max(1, texture->_height >> level); };
        glTexStorage2D(GL_TEXTURE_2D, int(levels.size()) - first, texture->_isSheet ? GL_R8 : GL_RGBA8, width(first),
                       height(first));
        for (int level = first; level < int(levels.size()); ++level)
            glTexSubImage2D(GL_TEXTURE_2D, level - first, 0, 0, width(level), height(level), format, GL_UNSIGNED_BYTE,
                            levels[level].data());
        // A sheet has no smaller levels, and a mipmap filter would leave its texture incomplete.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, texture->_isSheet ? GL_LINEAR : GL_LINEAR_MIPMAP_LINEAR);
        // This reads the levels, so it has to happen before they are emptied below.
        if (!texture->_isSheet && IsCutOut(levels, texture->_width, texture->_height))
            for (const auto axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
                glTexParameteri(GL_TEXTURE_2D, axis, GL_CLAMP_TO_EDGE);
        // The one channel of a sheet is read as all four, which is white multiplied by its
        // coverage, the same form that pictures have.
        if (texture->_isSheet)
            for (const auto channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
                glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
        else
            levels = {};
    }
    // An empty range, turned round so that the next `Write` sets both ends by its minimum and
    // maximum.
    texture->_changedFrom = texture->_height;
    texture->_changedTo = 0;

    // Without `_detailed`, a picture of 300 by 300 starts at its half size, while one of 300 by
    // 150 stays sharp.
    const int sharpest =
        _detailed || texture->_isSheet || std::min(texture->_width, texture->_height) < SmallestCoarse ? 0 : 1;
    // A new handle starts at 0, which is also GL's own base level, so the parameter is set only on
    // a change.
    if (handle->Sharpest == sharpest) return;
    handle->Sharpest = sharpest;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_BASE_LEVEL, sharpest);
}

} // namespace Engine
