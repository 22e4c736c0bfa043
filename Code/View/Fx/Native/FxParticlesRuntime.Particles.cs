using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.View;

// The life of the particles.
public sealed partial class FxParticlesRuntime
{
    private const int Hundredths = 100, WholeTurn = 360;
    private const float ShortestLife = 1e-4f;

    private static readonly Color32 s_white = new(255, 255, 255, 255);

    /// <summary>Frees a particle, and draws the life and size that it will have the next time.</summary>
    public void ResetParticle(ref P p) => p = new P
    {
        color = s_white,
        life = Between(Data.lifeMin, Data.lifeMax),
        size = Between(Data.sizeMin, Data.sizeMax),
    };

    public void CreateParticles()
    {
        if (AliveCount() <= _numLod && Data.emitType is FxEmitType.Spread or FxEmitType.Gather)
            Emit(Data.emitType == FxEmitType.Gather);
    }

    /// <summary>Launches as many particles as the part does at a time, or as are free.</summary>
    public void Emit(bool gather)
    {
        // The axis of the launch is given for an emitter that moves ahead, and turns with the way that it really takes.
        var heading = Along(Owner.direction, _emitterDir);
        var axis = heading.LengthSquared() > 0 ? Along(heading, Data.ptEmitDir) : Data.ptEmitDir;
        axis = axis.LengthSquared() > NoDirection ? Vector3.Normalize(axis) : Vector3.UnitZ;
        var boxScale = _shape?.Asset.scale ?? new Vector3(TargetScale);
        var next = 0;
        for (var created = 0; created < Data.numCreate; created++)
        {
            while (next < _ps.Length && _ps[next].alive)
                next++;
            if (next == _ps.Length)
                return;
            ref var p = ref _ps[next];
            var direction = Along(axis, gather ? Data.gatherPoint : ConeDirection());
            p.lcPos = Along(axis, InBox(Data.minCreate * boxScale, Data.maxCreate * boxScale));
            p.velocity = (gather ? Normalized(direction - p.lcPos) : direction) * Data.ptVelocity * TargetScale;
            p.size *= TargetScale;
            p.alive = true;
            p.axis = axis;
            p.createPoint = Owner.BundlePos + CurrPos;
        }
    }

    /// <summary>Places and colours a particle, then goes on by some seconds; false when its life is over.</summary>
    public bool TickParticle(ref P p, float dt)
    {
        var end = Data.changeColor ? p.life : Data.fadeIn + p.life + Data.fadeOut;
        if (p.currLife >= end)
            return false;
        var way = p.rot == 0 ? p.lcPos : Vector3.Transform(p.lcPos, Quaternion.CreateFromAxisAngle(p.axis, p.rot));
        p.wdPos = p.createPoint + way - new Vector3(0, p.dropY, 0);
        p.color = ColorOf(p, end);
        p.lcPos += p.velocity * dt;
        p.velocity += p.accel * dt;
        p.rot += Data.ptRotVelocity * dt;
        p.dropVel += Data.ptGravity * dt;
        p.dropY += p.dropVel * dt;
        p.currLife += dt;
        p.texIdx = Data.numTex >= 1 ? (int)(p.currLife * Data.texFps) % Data.numTex : 0;
        return true;
    }

    private static float Between(float low, float high) => low + (high - low) * (Random.Shared.Next(Hundredths) / (float)Hundredths);

    private static Vector3 InBox(Vector3 low, Vector3 high) => new(Between(low.X, high.X), Between(low.Y, high.Y), Between(low.Z, high.Z));

    private Vector3 ConeDirection()
    {
        var angle = Data.emitAngle;
        var degrees = angle == 0 ? 0 : Random.Shared.Next(Math.Max((int)angle, 1)) - angle * 0.5f;
        var (aside, ahead) = MathF.SinCos(float.DegreesToRadians(degrees));
        // Whole radians scatter around the circle as evenly as degrees would.
        var (sin, cos) = MathF.SinCos(Random.Shared.Next(WholeTurn));
        return new Vector3(aside * cos, aside * sin, ahead);
    }

    private Color32 ColorOf(in P p, float end)
    {
        if (Data is { changeColor: true, colorKeys: { Length: > 0 } keys })
            return keys[Math.Clamp((int)(p.currLife * keys.Length / Math.Max(p.life, ShortestLife)), 0, keys.Length - 1)];
        if (Data.fadeIn > 0 && p.currLife <= Data.fadeIn)
            return FxPictureRuntime.White(p.currLife / Data.fadeIn);
        if (p.currLife < Data.fadeIn + p.life)
            return s_white;
        return FxPictureRuntime.White(Data.fadeOut > 0 ? (end - p.currLife) / Data.fadeOut : 0);
    }

    /// <summary>One particle.</summary>
    public struct P
    {
        public bool alive;

        /// <summary>How long it lives between the fades, and for how long it has.</summary>
        public float life, currLife;

        public float size;

        /// <summary>How far it has turned about <see cref="axis"/>.</summary>
        public float rot;

        /// <summary>How fast it falls, and how far it has fallen.</summary>
        public float dropVel, dropY;

        /// <summary>Where in the world it was launched.</summary>
        public Vector3 createPoint;

        /// <summary>Its way from there, before it turns and falls.</summary>
        public Vector3 lcPos;

        public Vector3 axis;

        /// <summary>How <see cref="lcPos"/> changes.</summary>
        public Vector3 velocity, accel;

        public Vector3 wdPos;
        public Color32 color;
        public int texIdx;
    }
}
