/*
 * Keeps one fixed-function light together with its slot and on/off switch, and moves it along with
 * a transform. The values come either from Load or from the struct's Init methods, and nothing
 * reaches the device until Apply is called. The transform's place is the source for the light's
 * position: PosSet and Tick copy it over after the base class has worked it out. A caller
 * therefore ticks or places the light first and applies it afterwards.
 */
using System.Diagnostics.CodeAnalysis;

namespace Velquor.Core;

/// <summary>A light with a place, for one of the device's eight slots.</summary>
public sealed class CQ7Light : CQ7Transform
{
    /// <summary>A light of the device with its slot and switch.</summary>
    public struct __Light
    {
        /// <summary>What the device takes.</summary>
        public __D3DLight9 D3D;

        public bool bOn;

        /// <summary>The slot of the device, 0 to 7.</summary>
        public int nNumber;

        /// <summary>
        /// These properties return references into D3D, so they can be assigned or passed as out
        /// arguments, as Load does, without copying the record. UnscopedRef lets a struct hand out
        /// a reference to its own field.
        /// </summary>
        [UnscopedRef] public ref int Type => ref D3D.Type;
        [UnscopedRef] public ref __ColorValue Diffuse => ref D3D.Diffuse;
        [UnscopedRef] public ref __ColorValue Specular => ref D3D.Specular;
        [UnscopedRef] public ref __ColorValue Ambient => ref D3D.Ambient;
        [UnscopedRef] public ref __Vector3 Position => ref D3D.Position;
        [UnscopedRef] public ref __Vector3 Direction => ref D3D.Direction;
        [UnscopedRef] public ref float Range => ref D3D.Range;
        [UnscopedRef] public ref float Falloff => ref D3D.Falloff;
        [UnscopedRef] public ref float Attenuation0 => ref D3D.Attenuation0;
        [UnscopedRef] public ref float Attenuation1 => ref D3D.Attenuation1;
        [UnscopedRef] public ref float Attenuation2 => ref D3D.Attenuation2;
        [UnscopedRef] public ref float Theta => ref D3D.Theta;
        [UnscopedRef] public ref float Phi => ref D3D.Phi;

        /// <summary>Clears every value.</summary>
        public void Zero() => this = default;

        /// <summary>Sets a directional light that is on.</summary>
        public void InitDirection(int slot, __Vector3 direction, float r, float g, float b, float a)
        {
            Init(slot, D3D9.D3DLIGHT_DIRECTIONAL, new __ColorValue(r, g, b, a));
            Direction = direction;
        }

        /// <summary>Sets a point light that is on; it reaches four times its range and fades the more the higher the attenuation.</summary>
        public void InitPoint(int slot, __Vector3 position, __ColorValue color, float range, float attenuation)
        {
            // The floor keeps the two divisions by range below finite when the range is zero or
            // negative.
            range = Math.Max(0.0001f, range);
            Init(slot, D3D9.D3DLIGHT_POINT, color);
            Position = position;
            Range = 4 * range;
            Falloff = 1;
            // The device divides brightness by a0 + a1*d + a2*d*d. With range 10 and attenuation
            // 0.5 the factors are 0.5, 0.05 and 0.005, so at distance 10 the divisor is 1.5, and
            // the light is cut off at 40.
            Attenuation0 = 1 - attenuation;
            Attenuation1 = attenuation / range;
            Attenuation2 = attenuation / (range * range);
        }

        /// <summary>
        /// Wipes the whole record first, so callers must set position, direction or range after it;
        /// whatever they leave out, such as Specular, stays 0.
        /// </summary>
        private void Init(int slot, int type, __ColorValue color)
        {
            Zero();
            nNumber = slot;
            bOn = true;
            Type = type;
            Diffuse = color;
            Ambient = new __ColorValue(color.r * 0.7f, color.g * 0.7f, color.b * 0.7f, 0);
        }
    }

    public __Light m_Data;

    public CQ7Light() => m_dwType |= My3D.OBJ_LIGHT;

    /// <summary>Reads the transform and the light. Throws when the file ends before them.</summary>
    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        // From here to the slot number, the order and widths must match WriteTo.
        m_Data.Zero();
        reader.Read(out m_Data.Type);
        reader.Read(out m_Data.Diffuse);
        reader.Read(out m_Data.Specular);
        reader.Read(out m_Data.Ambient);
        reader.Read(out m_Data.Position);
        reader.Read(out m_Data.Direction);
        reader.Read(out m_Data.Range);
        reader.Read(out m_Data.Falloff);
        reader.Read(out m_Data.Attenuation0);
        reader.Read(out m_Data.Attenuation1);
        reader.Read(out m_Data.Attenuation2);
        reader.Read(out m_Data.Theta);
        reader.Read(out m_Data.Phi);
        reader.Read(out int on);
        m_Data.bOn = on != 0;
        if (!reader.Read(out m_Data.nNumber))
            throw new Q7RuntimeError("CQ7Light: the light is cut short");
        // The cast turns a negative number into a huge one, so one comparison covers both ends. A
        // bad slot is only logged here, and the load still succeeds.
        if ((uint)m_Data.nNumber >= D3D9.MaxLights)
            Log.warn("Light Loading Warning - Light number out of range.");
        return true;
    }

    public override void WriteTo(BinaryWriter file)
    {
        base.WriteTo(file);
        file.Write(m_Data.Type);
        file.WriteRecord(m_Data.Diffuse);
        file.WriteRecord(m_Data.Specular);
        file.WriteRecord(m_Data.Ambient);
        file.WriteRecord(m_Data.Position);
        file.WriteRecord(m_Data.Direction);
        file.Write(m_Data.Range);
        file.Write(m_Data.Falloff);
        file.Write(m_Data.Attenuation0);
        file.Write(m_Data.Attenuation1);
        file.Write(m_Data.Attenuation2);
        file.Write(m_Data.Theta);
        file.Write(m_Data.Phi);
        file.Write(m_Data.bOn ? 1 : 0);
        file.Write(m_Data.nNumber);
    }

    public override void PosSet(__Vector3 position)
    {
        base.PosSet(position);
        m_Data.Position = position;
    }

    public override void Tick(float frame)
    {
        base.Tick(frame);
        // The base tick may have taken a new place from the position track, so the copy has to
        // follow it.
        m_Data.Position = m_vPos;
    }

    /// <summary>Switches the light's slot of the device and hands the light to it.</summary>
    public void Apply()
    {
        DebugUtils.__ASSERT((uint)m_Data.nNumber < D3D9.MaxLights, "Invalid Light Number");
        if (s_lpD3DDev is not { } device)
            return;
        device.LightEnable(m_Data.nNumber, m_Data.bOn);
        // A light without a valid type, such as a zeroed one, is never handed over, though its
        // slot is still switched.
        if (m_Data.bOn && m_Data.Type is >= D3D9.D3DLIGHT_POINT and <= D3D9.D3DLIGHT_DIRECTIONAL)
            device.SetLight(m_Data.nNumber, m_Data.D3D);
    }

    public override void Release()
    {
        m_Data.Zero();
        base.Release();
    }
}
