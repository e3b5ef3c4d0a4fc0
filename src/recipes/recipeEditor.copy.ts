import { defineCopy } from '@/i18n/copy';

/** What other screens call the settings that a recipe gets in the editor. */
export const getRecipeEditorCopy = defineCopy('recipeEditor', {
  settings: {
    category: 'Category',
    standard: 'Standard',
    defaultModel: 'Default Model',
  },
  categories: {
    writing: 'Writing',
    coding: 'Coding',
    analysis: 'Analysis',
    learning: 'Learning',
    business: 'Business',
    creative: 'Creative',
    productivity: 'Productivity',
    image: 'Image',
    email: 'Email',
    social: 'Social Media',
    calendar: 'Calendar',
    automation: 'Automation',
    development: 'Development',
    research: 'Research',
    market_intelligence: 'Market Intelligence',
    sales: 'Sales',
    customer_success: 'Customer Success',
    marketing: 'Marketing',
    team: 'Team',
    management: 'Management',
    finance: 'Finance',
    operations: 'Operations',
    personal: 'Personal',
    content: 'Content',
  },
});
