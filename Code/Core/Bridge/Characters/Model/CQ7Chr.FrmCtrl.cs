namespace Velquor.Core;

public sealed partial class CQ7Chr
{
    /// <summary>Plays one animation. In a tick it either blends or advances, never both.</summary>
    public sealed class __FrmCtrl
    {
        private const int DelayedLoop = 1;

        /// <summary>Null while the controller is idle.</summary>
        public __AnimData? pAniData;

        public int iAni = -1;
        public bool bOnceAndFreeze;

        /// <summary>A delayed loop holds its last frame, or blends back to its first.</summary>
        public bool bProcessingDelayNow;

        public float fFrmCur;

        /// <summary>The frame at the start of this tick.</summary>
        public float fFrmPrev;

        /// <summary>How often the end was passed.</summary>
        public int iAniLoop;

        /// <summary>The frame that the blend comes from.</summary>
        public float fBlendFrm;

        /// <summary>The seconds blended so far, and those of the whole blend; 0 without one.</summary>
        public float fBlendTimeCur, fBlendTime;

        /// <summary>The seconds for which the last frame is still to be held.</summary>
        public float fFreezeTime;

        /// <summary>Makes the controller idle; the freeze time stays.</summary>
        public void Init()
        {
            pAniData = null;
            iAni = -1;
            bOnceAndFreeze = bProcessingDelayNow = false;
            iAniLoop = 0;
            fBlendFrm = fBlendTimeCur = fBlendTime = fFrmCur = fFrmPrev = 0;
        }

        /// <summary>Begins an animation. No event fires before the next tick, since the frame before is the last one.</summary>
        internal void Start(int index, __AnimData data, float freezeTime)
        {
            Init();
            iAni = index;
            pAniData = data;
            fFreezeTime = freezeTime;
            (fFrmCur, fFrmPrev) = (data.fFrmStart, data.fFrmEnd);
        }

        internal void BlendFrom(float frame, float seconds)
        {
            fBlendFrm = frame;
            fBlendTime = seconds;
            fBlendTimeCur = 0;
        }

        /// <summary>Whether this tick reached a frame.</summary>
        internal bool Passed(float frame) => fFrmPrev < frame && frame <= fFrmCur;

        internal void TickWholeBody(__AnimData data, float seconds)
        {
            if ((data.iBlendFlags & DelayedLoop) != 0 && iAniLoop > 0 && bProcessingDelayNow && fBlendTime == 0)
            {
                BlendFrom(data.fFrmEnd, data.fTimeBlend);
                fFrmCur = data.fFrmStart;
                iAniLoop = 0;
            }
            if (fBlendTime == 0)
            {
                if (Advance(data, seconds))
                    EndWholeBody(data, seconds);
            }
            else if (Blend(seconds))
            {
                fBlendTime = fBlendTimeCur = 0;
                bProcessingDelayNow = false;
            }
        }

        /// <summary>Opening blend, the animation, perhaps a freeze, closing blend, idle.</summary>
        internal void TickUpperBody(__AnimData data, float seconds)
        {
            if (fBlendTime != 0)
            {
                if (!Blend(seconds))
                    return;
                if (iAniLoop < 1)
                    fBlendTime = 0;
                else
                    Init();
            }
            else if (Advance(data, seconds))
            {
                if (fFreezeTime > 0)
                {
                    fFrmCur = data.fFrmEnd;
                    fFreezeTime = Math.Max(0, fFreezeTime - seconds);
                    return;
                }
                BlendFrom(data.fFrmEnd, data.fTimeBlend);
                iAniLoop++;
            }
        }

        // True when the blend is over.
        private bool Blend(float seconds) => (fBlendTimeCur += seconds) > fBlendTime;

        // True when the frame is past the end.
        private bool Advance(__AnimData data, float seconds)
        {
            fFrmCur = Math.Max(data.fFrmStart, fFrmCur + seconds * data.fFrmPerSec);
            return fFrmCur > data.fFrmEnd;
        }

        private void EndWholeBody(__AnimData data, float seconds)
        {
            if (fFreezeTime > 0)
            {
                fFrmCur = data.fFrmEnd;
                fFreezeTime -= seconds;
                if (fFreezeTime < 0)
                    (fFreezeTime, iAniLoop) = (0, iAniLoop + 1);
                return;
            }
            fFreezeTime = 0;
            iAniLoop++;
            var length = data.fFrmEnd - data.fFrmStart;
            if (bOnceAndFreeze)
                fFrmCur = data.fFrmEnd;
            else if ((data.iBlendFlags & DelayedLoop) != 0)
                (fFrmCur, bProcessingDelayNow) = (data.fFrmEnd, true);
            else
                fFrmCur = length > 0 ? fFrmCur - length : data.fFrmStart;
        }
    }
}
