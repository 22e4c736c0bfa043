using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.View;

/// <summary>A part of a converted effect. Each kind reads its own share of the fields; angles are radians, times seconds.</summary>
[Stored]
public sealed class ZUFxPartAsset
{
    public FxPartType type;

    /// <summary>The part's place in the file that it comes from.</summary>
    public int slot;

    public float startTime;

    /// <summary>The time between the fades; with 0 or less the part lives until it is stopped.</summary>
    public float life;

    public float fadeIn, fadeOut;

    // The way of the part, as seen from the player
    public Vector3 velocity, acceleration, rotVelocity, pos;

    /// <summary>A board stands on the ground.</summary>
    public bool onGround;

    public int numTex;
    public float texFps;

    /// <summary>The pictures of a part that has several; its material shows them.</summary>
    public TextureArray? frames;

    /// <summary>The material of all but meshes.</summary>
    public Material? material;

    // How the file blends the part. The converter has put it into the materials.
    public bool alpha;
    public uint srcBlend, dstBlend, renderFlags;

    // Particles
    public int numParticle;
    public float sizeMin, sizeMax, lifeMin, lifeMax;

    /// <summary>The box in which particles start.</summary>
    public Vector3 minCreate, maxCreate;

    public float createDelay;

    /// <summary>Particles for each emission.</summary>
    public int numCreate;

    public FxEmitType emitType;

    /// <summary>The width of the cone in degrees.</summary>
    public float emitAngle;

    public Vector3 gatherPoint, ptEmitDir;

    /// <summary>The speed of particles. Their acceleration comes from the file and moves nothing.</summary>
    public float ptVelocity, ptAccel;

    public float ptRotVelocity;

    /// <summary>How fast particles begin to fall; below 0 they rise.</summary>
    public float ptGravity;

    /// <summary>Particles take the colours of their life from <see cref="colorKeys"/>, not from the fades.</summary>
    public bool changeColor;

    public Color32[] colorKeys = [];

    /// <summary>Particles start from the moving <see cref="shape"/>.</summary>
    public bool animKey;

    // Meshes, and the shape that carries an emitter
    public float meshFps;
    public ZUFxShapeAsset? shape;
    public Material[] shapeMaterials = [];

    /// <summary>The spin of each particle's picture.</summary>
    public float texRotateVelocity;

    // Growth in a second of particles and boards
    public float scaleVelX, scaleVelY;

    // Boards
    public int boardNum = 1;
    public float sizeX, sizeY;

    /// <summary>The pictures begin anew; else a board goes after its last one.</summary>
    public bool texLoop;

    /// <summary>How far a board is pulled toward the camera.</summary>
    public float radius;

    public bool rotateOnlyY;

    // The change of the growth in a second; the second is the depth of a board on the ground
    public float scaleAccelX, scaleAccelY;

    /// <summary>A turn of the board in its plane or out of it, for row vectors as the game's files have it.</summary>
    public Matrix4x4 boardRot = Matrix4x4.Identity;

    // Meshes
    public int textureMoveDir;
    public float u, v;
    public Vector3 scaleVel, scaleAccel, unitScale = Vector3.One;

    /// <summary>Whether <see cref="unitScale"/> stands in for the shape's own.</summary>
    public bool hasUnitScale;

    // Boards on the ground
    public float sizeZ, scaleVelZ, gap;

    public bool ZEnable => (renderFlags & Q7Material.NotZBuffer) == 0;

    public bool ZWrite => (renderFlags & Q7Material.NotZWrite) == 0;

    public bool DoubleSided => (renderFlags & Q7Material.DoubleSided) != 0;
}
