global using Kestrune.Client;
global using Kestrune.Data;
global using Kestrune.Engine;
global using Kestrune.GameEvent;
global using Kestrune.GamePlay;
global using Kestrune.Skill.SkillSystem;
