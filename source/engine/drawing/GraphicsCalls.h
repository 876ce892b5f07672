/*  The functions of OpenGL ES 3 that the game uses. Everything that is drawn goes through this table, so a benchmark
    can count what a frame costs without the graphics driver:

        gl.BindTexture(GL_TEXTURE_2D, texture);

        graphicsCount.only = true;      // from now on calls are counted and reach no device

    This header is long to compile: include it in files that draw, not in headers.  */
#pragma once

#include <epoxy/gl.h>

#include <cstdint>

namespace engine {

/* Both members are shared by the whole program and are plain numbers without locks, so calls
   should come from one thread. Nothing here sets the count back to zero: to learn what one frame
   costs, take the difference between its values before and after that frame. */
struct GraphicsCount {
    /* While it is set, whatever a function would write through a pointer stays as the caller left
       it, so callers must give such variables a value first. DrawnPicture does: its samples_
       starts at 0, GetIntegerv leaves it there, and the picture is then made without samples. */
    bool only = false;
    uint64_t calls = 0;
};
inline GraphicsCount graphicsCount;

/* Known is a reference to epoxy's function pointer variable, not a copy of the pointer. Epoxy may
   replace the pointer when it first looks the function up, and a call through the reference uses
   whatever stands there at that moment. */
template <auto& Known> struct GraphicsCall;
/* The one form that has a body. It takes the result and the arguments apart from the type of the
   pointer, so a wrapper has exactly the signature of its function and ordinary conversions still
   happen at the caller. */
template <class Result, class... Arguments, Result (*&Known)(Arguments...)> struct GraphicsCall<Known> {
    Result operator()(Arguments... arguments) const {
        ++graphicsCount.calls;
        /* Result() is 0 for a number, null for a pointer and also valid for void, so one line
           serves every signature. A caller that only counts therefore gets 0 from CreateShader and
           null from GetString. */
        return graphicsCount.only ? Result() : Known(arguments...);
    }
};

/* To use another OpenGL function, add a member here. The wrappers hold no data, as the function is
   part of their type, which is why one constant object is enough for all callers. */
struct GraphicsCalls {
    GraphicsCall<epoxy_glGetIntegerv> GetIntegerv;
    GraphicsCall<epoxy_glGetString> GetString;

    GraphicsCall<epoxy_glCreateShader> CreateShader;
    GraphicsCall<epoxy_glShaderSource> ShaderSource;
    GraphicsCall<epoxy_glCompileShader> CompileShader;
    GraphicsCall<epoxy_glGetShaderiv> GetShaderiv;
    GraphicsCall<epoxy_glGetShaderInfoLog> GetShaderInfoLog;
    GraphicsCall<epoxy_glDeleteShader> DeleteShader;
    GraphicsCall<epoxy_glCreateProgram> CreateProgram;
    GraphicsCall<epoxy_glAttachShader> AttachShader;
    GraphicsCall<epoxy_glLinkProgram> LinkProgram;
    GraphicsCall<epoxy_glGetProgramiv> GetProgramiv;
    GraphicsCall<epoxy_glGetProgramInfoLog> GetProgramInfoLog;
    GraphicsCall<epoxy_glUseProgram> UseProgram;
    GraphicsCall<epoxy_glDeleteProgram> DeleteProgram;
    /* When calls are only counted this answers 0, not the -1 that OpenGL gives for an unknown
       name. */
    GraphicsCall<epoxy_glGetUniformLocation> GetUniformLocation;
    GraphicsCall<epoxy_glGetUniformBlockIndex> GetUniformBlockIndex;
    GraphicsCall<epoxy_glUniformBlockBinding> UniformBlockBinding;
    GraphicsCall<epoxy_glUniform1i> Uniform1i;
    GraphicsCall<epoxy_glUniform1f> Uniform1f;
    GraphicsCall<epoxy_glUniform2f> Uniform2f;
    GraphicsCall<epoxy_glUniform3f> Uniform3f;
    GraphicsCall<epoxy_glUniformMatrix4fv> UniformMatrix4fv;

    GraphicsCall<epoxy_glGenBuffers> GenBuffers;
    GraphicsCall<epoxy_glBindBuffer> BindBuffer;
    GraphicsCall<epoxy_glBindBufferBase> BindBufferBase;
    GraphicsCall<epoxy_glBufferData> BufferData;
    GraphicsCall<epoxy_glDeleteBuffers> DeleteBuffers;
    GraphicsCall<epoxy_glGenVertexArrays> GenVertexArrays;
    GraphicsCall<epoxy_glBindVertexArray> BindVertexArray;
    GraphicsCall<epoxy_glDeleteVertexArrays> DeleteVertexArrays;
    GraphicsCall<epoxy_glEnableVertexAttribArray> EnableVertexAttribArray;
    GraphicsCall<epoxy_glVertexAttribPointer> VertexAttribPointer;
    GraphicsCall<epoxy_glVertexAttribIPointer> VertexAttribIPointer;
    GraphicsCall<epoxy_glVertexAttribDivisor> VertexAttribDivisor;

    GraphicsCall<epoxy_glGenTextures> GenTextures;
    GraphicsCall<epoxy_glActiveTexture> ActiveTexture;
    GraphicsCall<epoxy_glBindTexture> BindTexture;
    GraphicsCall<epoxy_glTexParameteri> TexParameteri;
    GraphicsCall<epoxy_glTexImage2D> TexImage2D;
    GraphicsCall<epoxy_glTexSubImage2D> TexSubImage2D;
    GraphicsCall<epoxy_glTexImage3D> TexImage3D;
    GraphicsCall<epoxy_glTexSubImage3D> TexSubImage3D;
    GraphicsCall<epoxy_glGenerateMipmap> GenerateMipmap;
    GraphicsCall<epoxy_glPixelStorei> PixelStorei;
    GraphicsCall<epoxy_glDeleteTextures> DeleteTextures;

    GraphicsCall<epoxy_glGenFramebuffers> GenFramebuffers;
    GraphicsCall<epoxy_glBindFramebuffer> BindFramebuffer;
    GraphicsCall<epoxy_glFramebufferTexture2D> FramebufferTexture2D;
    GraphicsCall<epoxy_glFramebufferTextureLayer> FramebufferTextureLayer;
    GraphicsCall<epoxy_glFramebufferRenderbuffer> FramebufferRenderbuffer;
    GraphicsCall<epoxy_glBlitFramebuffer> BlitFramebuffer;
    GraphicsCall<epoxy_glInvalidateFramebuffer> InvalidateFramebuffer;
    GraphicsCall<epoxy_glDeleteFramebuffers> DeleteFramebuffers;
    GraphicsCall<epoxy_glGenRenderbuffers> GenRenderbuffers;
    GraphicsCall<epoxy_glBindRenderbuffer> BindRenderbuffer;
    GraphicsCall<epoxy_glRenderbufferStorageMultisample> RenderbufferStorageMultisample;
    GraphicsCall<epoxy_glDeleteRenderbuffers> DeleteRenderbuffers;
    GraphicsCall<epoxy_glDrawBuffers> DrawBuffers;
    /* When calls are only counted, the memory that should receive the pixels keeps its old
       contents. */
    GraphicsCall<epoxy_glReadPixels> ReadPixels;

    GraphicsCall<epoxy_glViewport> Viewport;
    GraphicsCall<epoxy_glEnable> Enable;
    GraphicsCall<epoxy_glDisable> Disable;
    GraphicsCall<epoxy_glBlendFunc> BlendFunc;
    GraphicsCall<epoxy_glCullFace> CullFace;
    GraphicsCall<epoxy_glDepthMask> DepthMask;
    GraphicsCall<epoxy_glColorMask> ColorMask;
    GraphicsCall<epoxy_glPolygonOffset> PolygonOffset;
    GraphicsCall<epoxy_glClearColor> ClearColor;
    GraphicsCall<epoxy_glClear> Clear;
    GraphicsCall<epoxy_glDrawArrays> DrawArrays;
    GraphicsCall<epoxy_glDrawArraysInstanced> DrawArraysInstanced;
    GraphicsCall<epoxy_glDrawElementsInstanced> DrawElementsInstanced;
    GraphicsCall<epoxy_glFinish> Finish;
};
inline constexpr GraphicsCalls gl;

}
