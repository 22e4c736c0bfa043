using System.Numerics;

namespace Velquor.View;

public sealed partial class FxMeshRuntime
{
    /// <summary>A shape in the scene: an entity that its owner places, and in it one that follows the shape's tracks and has the meshes.</summary>
    public sealed class ShapeInstance
    {
        private static readonly int s_frame = Shader.Id("_Frame"), s_tint = Shader.Id("_Tint"), s_baseMapST = Shader.Id("_BaseMap_ST");

        public readonly ZUFxShapeAsset Asset;
        public readonly Entity Parent, Shape;
        public readonly MeshRenderer[] Renderers;

        private readonly MaterialBlock _mpb = new();

        // How many pictures each mesh has shown so far.
        private readonly float[] _texIndex;

        public ShapeInstance(ZUFxShapeAsset asset, Material[] materials, Entity under, string name, bool visible)
        {
            Asset = asset;
            Parent = new Entity(name, under) { NoClone = true };
            Shape = new Entity("shape", Parent);
            Renderers = new MeshRenderer[asset.parts.Count];
            _texIndex = new float[asset.parts.Count];
            for (var i = 0; i < Renderers.Length; i++)
            {
                var renderer = Renderers[i] = new Entity($"p{i}", Shape) { LocalPosition = asset.parts[i].pivot }.Add<MeshRenderer>();
                (renderer.Mesh, renderer.Shared) = (asset.parts[i].mesh, materials.ElementAtOrDefault(i));
                renderer.Shadow = Shadow.Off;
                renderer.Receives = false;
                renderer.Off = !visible;
            }
        }

        public void ResetTextures() => Array.Clear(_texIndex);

        public void SetVisible(bool v)
        {
            foreach (var renderer in Renderers)
                renderer.Off = !v;
        }

        /// <summary>A point of the shape's own space, as seen from its middle.</summary>
        public Vector3 CenterPosLocal(Vector3 p) => p + Asset.boundsCenter;

        /// <summary>Shows the shape at a frame of its tracks.</summary>
        /// <param name="frame">A thirtieth of a second each.</param>
        /// <param name="parentRot">The turn of the whole in the world.</param>
        /// <param name="parentScale">Its size.</param>
        /// <param name="parentPos">Its place in the world.</param>
        /// <param name="tint">The colour of all meshes.</param>
        /// <param name="dtForTex">The seconds by which the pictures go on.</param>
        /// <param name="uvOffset">How far the pictures are moved.</param>
        public void Apply(float frame, Quaternion parentRot, Vector3 parentScale, Vector3 parentPos, Color tint, float dtForTex, Vector2 uvOffset)
        {
            Parent.Position = parentPos;
            Parent.Rotation = parentRot;
            Parent.LocalScale = parentScale;
            Shape.LocalPosition = Asset.posKey.GetVector(frame, out var place) ? place : Asset.position;
            Shape.LocalRotation = ZUFxShapeAsset.OrIdentity(Asset.rotKey.GetQuaternion(frame, out var turn) ? turn : Asset.rotation);
            Shape.LocalScale = Asset.scaleKey.GetVector(frame, out var scale) ? scale : Asset.scale;
            for (var i = 0; i < Renderers.Length; i++)
            {
                _mpb.Clear();
                _mpb.SetFloat(s_frame, NextPicture(i, dtForTex));
                _mpb.SetColor(s_tint, tint);
                _mpb.SetVector(s_baseMapST, new Vector4(1, 1, uvOffset.X, uvOffset.Y));
                Renderers[i].Block = _mpb;
            }
        }

        private int NextPicture(int mesh, float seconds)
        {
            var part = Asset.parts[mesh];
            return part.frameCount < 2 ? 0 : (int)(_texIndex[mesh] += part.texFps * seconds) % part.frameCount;
        }
    }
}
